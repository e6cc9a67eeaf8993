/*
 * Makes random moves in the customization window and checks that trucks show only what is paid for
 * and look the same after a restart. Play counts the place in Visits and lets DoAnything make one
 * move per press. Whenever the paints are not open, GoHome and then RefuseUnpaid run before they
 * are opened again; the order matters, since a look may differ from the paid one while the window
 * is in use. At the end the losses stop, and looks and money are compared across a restart.
 */
using System.Numerics;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.UI;

namespace Drayline.Fixtures;

/// <summary>Presses, drags and scrolls anything in the customization window, over a connection that loses one call in four.</summary>
public sealed class RandomDecoratingPlayer(SoftwarePlayer player, int seed)
{
    /// <summary>
    /// An entry's share is its weight: Left, Right, Return and Tab stand twice, so each comes 2
    /// times in 11; Escape, Up and Down come once.
    /// </summary>
    static readonly string[] keys = ["Escape", "Up", "Down", "Left", "Right", "Left", "Right", "Return", "Return", "Tab", "Tab"];

    /// <summary>
    /// Play gives the connection a Random of its own, so the number of calls sent does not shift
    /// the moves drawn here.
    /// </summary>
    readonly Random chance = new(seed);

    /// <summary>Presses by level of the menu; those with a selected layer count for themselves.</summary>
    public SortedDictionary<string, int> Visits { get; } = [];

    static CustomizationWindow? Window => Managers.Windows.FindWindow<CustomizationWindow>() is { IsShowing: true } window ? window : null;
    /// <summary>
    /// Read from Managers at each use, so after a restart it gives the trucks of the new game.
    /// </summary>
    static IEnumerable<CarModel> Trucks => Managers.Player.Garages.SelectMany(static garage => garage.Cars);

    /// <summary>Fails at an error or a refusal, at a screen that stays blocked, and when a truck shows what the backend does not know.</summary>
    public void Play(int presses)
    {
        (player.Connection.Chance, player.Connection.LosesOneIn) = (new Random(seed), 4);
        for (var i = 0; i < presses; i++)
        {
            if (!player.State.Contains("Paints Menu", StringComparison.Ordinal))
            {
                GoHome();
                RefuseUnpaid();
                MenuEventHelper.ShowPaints();
                player.Wait(1);
            }
            var place = Window is { DecalEditor.HasSelection: true } ? "a layer" : $"{Window?.MenuState}";
            Visits[place] = Visits.GetValueOrDefault(place) + 1;
            DoAnything();
            if (player.Faults.Count > 0)
                player.Fail($"Seed {seed}, press {i}: an error");
        }

        // Without Chance, new calls are neither lost nor delayed, so what the game still has to
        // send can arrive before the looks are taken.
        player.Connection.Chance = null;
        GoHome();
        player.Wait(5);
        RefuseUnpaid();
        var (shown, money) = (Looks(), Account.Shown().Money);
        player.StartAgain();
        player.GoHome();
        if (Looks() != shown || Account.Shown().Money != money)
            player.Fail($"Seed {seed}: before the restart\n{money}\n{shown}\nand after it\n{Account.Shown().Money}\n{Looks()}");
    }

    /// <summary>Escape alone would never give up a full cart.</summary>
    void GoHome()
    {
        // Running out of the 20 tries is no failure yet: player.GoHome goes on with Escape and
        // fails if that does not lead home.
        for (var tries = 0; tries < 20 && player.Find("_buttonRace") is null; tries++)
        {
            if (Window is not null && player.Find("_buttonConfirm") is { } yes)
                player.Press(yes);
            else
                player.Key("Escape");
            player.Wait(2);
        }
        player.GoHome();
    }

    void RefuseUnpaid()
    {
        // SequenceEqual heeds the order too: the same layers in another order count as unpaid.
        foreach (var look in Trucks.Select(static truck => truck.CustomizationModel))
            if (look.PaintModel.CurrentPaint.CurrentValue != look.PaintModel.RealPaint.CurrentValue
                || !look.PartsModel.VisualParts.SequenceEqual(look.PartsModel.RealParts)
                || !look.DecalsModel.CurrentDecalLayers.SequenceEqual(look.DecalsModel.RealDecalLayers))
                player.Fail($"Seed {seed}: a truck shows what is not paid for");
    }

    /// <summary>
    /// Ids are set to 0, so layers that differ in nothing else give the same text on both sides of
    /// the restart.
    /// </summary>
    static string Looks() => string.Join('\n', Trucks.Select(static truck => truck.CustomizationModel).Select(static look =>
        $"{look.PaintModel.RealPaint.CurrentValue} {string.Concat(look.PartsModel.RealParts.Values)} "
        + string.Join(' ', look.DecalsModel.RealDecalLayers.Select(static layer => layer with { Id = 0 }))));

    Vector2 Anywhere() => Platform.Device.ScreenSize * new Vector2(chance.NextSingle(), chance.NextSingle());

    void DoAnything()
    {
        player.Until(() => player.Reachable().Count > 0, atMost: 60, "something can be pressed");
        // The top bar leads to other screens.
        var controls = player.Reachable().FindAll(static control => control.Object.GetAbove<TopPanel>() is null);
        var control = controls.Count == 0 ? null : controls[chance.Next(controls.Count)];
        // A case whose guard fails leaves its draw to the next that fits: a 60 with no slider or
        // steered control in reach becomes a drag between two random places, and so does a 30 with
        // no control at all.
        switch (chance.Next(100))
        {
            case < 50 when control is not null:
                for (var clicks = chance.Next(6) == 0 ? 2 : 1; clicks > 0; clicks--)
                    player.Press(control);
                break;
            case < 65 when controls.Where(static one => one is UI.SteeredControl or Slider).ToArray() is { Length: > 0 } dragged:
                var from = dragged[chance.Next(dragged.Length)].Transform.Position.AsVector2();
                player.Game.Drag(from, Vector2.Lerp(from, Anywhere(), chance.NextSingle()), frames: 4);
                break;
            case < 72:
                player.Game.Drag(Anywhere(), Anywhere(), frames: 4);
                break;
            case < 78:
                player.Game.Scroll(Anywhere(), chance.Next(-3, 4));
                break;
            case < 98:
                player.Key(keys[chance.Next(keys.Length)]);
                break;
            default:
                player.Game.Focus(false);
                player.Game.Focus(true);
                break;
        }
        // One time in three the next move follows without this wait.
        if (chance.Next(3) > 0)
            player.Wait(0.3 * chance.NextDouble());
    }
}
