using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Fixtures;

/// <summary>What a <see cref="SoftwarePlayer"/> does in tournaments, at the festival and at the wheel.</summary>
public static class EventPlayer
{
    /// <summary>A morning in the wheel's week; <see cref="TestDate.Start"/> lies in the festival's.</summary>
    public static readonly DateTimeOffset WheelWeek = TestDate.Start.AddDays(7);

    public static TierTournamentModel Tournament => Managers.Player.DailyTournamentsModel.GetCurrentTournament(CarTierEnum.TIER_1);

    /// <summary>From the home screen to the window of the first tier's tournament, in a truck of that tier.</summary>
    public static void OpenTournament(this SoftwarePlayer player)
    {
        var truck = Managers.Player.Garages.SelectMany(static garage => garage.Cars).Where(static truck => truck.Tier == CarTierEnum.TIER_1)
            .MaxBy(static truck => Tournament.Admits(truck.CarInfo!))!;
        MainEventsHelper.SelectTruck(truck.TruckServerData!.TUID, showHomeMenu: false, goToMainMenu: false, applyToProfile: true);
        player.GoHome();
        MenuEventHelper.GoToTournamentRace(CarTierEnum.TIER_1);
        player.AnswerUntil(() => player.Find("_faqButton") is not null, atMost: 60, "the tournament's window");
    }

    /// <summary>After a start, leaves whatever comes before the notice of a finished tournament.</summary>
    /// <returns>False when the home screen came instead.</returns>
    public static bool GoToNotice(this SoftwarePlayer player)
    {
        player.AnswerUntil(() => player.State.StartsWith("MainGarage"), atMost: 120, "the garage");
        for (var tries = 0; tries < 50; tries++)
        {
            player.Wait(2);
            if (player.Find("_showResult") is not null || player.Find("_buttonRace") is not null)
                break;
            player.Key("Escape");
        }
        return player.Find("_showResult") is not null;
    }

    /// <summary>Presses one of the race's buttons by chance, about once in so many frames.</summary>
    public static void DriveWildly(Random chance, int frames)
    {
        Action[] presses =
        [
            ControlsEventsHelper.Throttle, ControlsEventsHelper.ThrottleStop, ControlsEventsHelper.Throttle, ControlsEventsHelper.ThrottleStop,
            ControlsEventsHelper.GearUp, ControlsEventsHelper.GearUp, ControlsEventsHelper.GearDown, ControlsEventsHelper.Nitrous,
        ];
        if (chance.Next(frames) == 0)
            presses[chance.Next(presses.Length)]();
    }

    /// <summary>Drives the race that is loading, until its result is shown.</summary>
    public static RaceSceneController DriveRace(this SoftwarePlayer player)
    {
        player.DrivesWell = true;
        player.AnswerUntil(() => player.Find("_garageButton") is not null, atMost: 240, "the result");
        player.DrivesWell = false;
        return RaceSceneController.Instance!;
    }

    /// <summary>Waits, and meanwhile collects what is offered and agrees to what is asked.</summary>
    public static void AnswerUntil(this SoftwarePlayer player, Func<bool> test, double atMost, string what)
    {
        const double glance = 0.5;
        for (; !test(); atMost -= glance)
        {
            if (atMost <= 0)
                player.Fail($"Not in time: {what}");
            if ((player.Find("_buttonCollect") ?? player.Find("_buttonConfirm") ?? player.Find("_okButton")) is { } button)
                player.Press(button);
            player.Wait(glance);
        }
    }

    public static void AnswerAndClick(this SoftwarePlayer player, string name)
    {
        player.AnswerUntil(() => player.Find(name) is not null, atMost: 90, $"{name} can be pressed");
        player.Click(name);
    }

    public static void OpenWheel(this SoftwarePlayer player)
    {
        player.GoHome();
        player.Click("_rouletteButton");
        player.Wait(1.5);
    }

    /// <summary>Buys the chips if it must, and takes the prize.</summary>
    public static void Spin(this SoftwarePlayer player)
    {
        var spins = Managers.Player.Roulette.SpinsMade.CurrentValue;
        player.AnswerAndClick(spins == 0 ? "_firstRollButton" : "_drawButton");
        player.AnswerUntil(
            () => Managers.Player.Roulette.SpinsMade.CurrentValue > spins && player.Find("_drawButton") is not null
                && Managers.Windows.GetWindow<RouletteWindow>().AnimationState == RouletteAnimationState.Idle,
            atMost: 60, "the end of the spin");
    }
}
