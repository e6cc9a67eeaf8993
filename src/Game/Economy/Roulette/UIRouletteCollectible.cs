/*
 * Draws one cell of the prize wheel and animates it. SetPlace turns the cell to its position and
 * must come before UpdateCollectible, which draws the prize. PrepareUpdateCollectible blinks the
 * content until UpdateCollectible fades it in again, and Afterglow runs apart from both. A click
 * on a truck prize offers a look at it in the store.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Rewards;
using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One cell of the wheel with its prize. It glows after the light has passed over it.</summary>
public sealed class UIRouletteCollectible : Component
{
    /// <summary>Seconds.</summary>
    const float FadeTime = 0.3f, AfterglowTime = 0.45f;

    /// <summary>From this much on, gold is the kind of prize that one hopes for.</summary>
    const int MuchGold = 50;

    static readonly Colour[] _steel = [Colour.Parse("#2E3744"), Colour.Parse("#1E252F")];
    static readonly Colour _gold = Colour.Parse("#B8860B"), _epic = Colour.Parse("#5B2A94"), _rare = Colour.Parse("#1C4F91"), _uncommon = Colour.Parse("#1D5C38");

    RingSector _face = null!, _afterglow = null!;
    RectTransform _prize = null!;
    Text _topLabel = null!, _bottomLabel = null!;
    UICollectible _uiCollectible = null!;
    CanvasGroup _canvasGroup = null!;
    UIButton _truckButton = null!;
    /// <summary>
    /// One tween drives the content's alpha, the other the glow, so killing one leaves the other
    /// running.
    /// </summary>
    Tween? _tween, _glow;
    int _index;

    /// <summary>What is shown.</summary>
    public Collectible? Collectible { get; private set; }

    /// <summary>The cells go clockwise from the top; their prizes stay upright.</summary>
    public void SetPlace(int index, int count)
    {
        _index = index;
        // Twelve cells get 30 degrees each. The count must not be zero.
        _face.Degrees = _afterglow.Degrees = 360f / count;
        Transform.LocalRotation = TurnOf(index, count);
        // The inverse turn cancels the cell's own, which keeps the prize upright.
        _prize.LocalRotation = Quaternion.Inverse(Transform.LocalRotation);
        _afterglow.Alpha = 0;
    }

    /// <summary>
    /// A negative angle about Z turns clockwise: index 3 of 12 gives -90 degrees, a quarter turn to
    /// the right.
    /// </summary>
    public static Quaternion TurnOf(int index, int count) => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.Tau * index / count);

    /// <summary>Blinks until its new prize is shown.</summary>
    public void PrepareUpdateCollectible()
    {
        // The earlier fade has to end first, or two tweens would pull at the same alpha.
        _tween?.Kill();
        _tween = _canvasGroup.FadeTo(0, FadeTime).Loop(-1, swingBack: true);
    }

    public void UpdateCollectible(Collectible? collectible)
    {
        // This also stops the endless blinking, which would not end by itself.
        _tween?.Kill();
        _tween = _canvasGroup.FadeTo(1, FadeTime);
        DrawCollectible(collectible);
    }

    public void Afterglow()
    {
        // A light that returns before the glow is gone starts it afresh at full strength.
        _glow?.Kill();
        _afterglow.Alpha = 1;
        _glow = _afterglow.FadeTo(0, AfterglowTime);
    }

    protected override void OnWake() => _truckButton.OnClick.AddListener(_ => TryToOfferToShowTruckInStore());

    protected override void OnDisable()
    {
        _tween?.Kill();
        // A fade killed halfway would leave the cell half transparent when it is shown again.
        _canvasGroup.Alpha = 1;
    }

    void DrawCollectible(Collectible? collectible)
    {
        Collectible = collectible;
        // Even and odd cells alternate between two shades, to tell neighbours apart.
        _face.InnerTint = _steel[_index % 2];
        // The first match wins: any truck, or gold from 50 up, is gold; 49 gold keeps the steel
        // shade.
        _face.OuterTint = collectible switch
        {
            CollectibleTruck or CollectibleGold { Amount: >= MuchGold } => _gold,
            { Type: RewardType.ItemEpic } => _epic,
            { Type: RewardType.ItemRare } => _rare,
            { Type: RewardType.ItemUncommon } => _uncommon,
            _ => _steel[_index % 2],
        };
        // An empty cell hides its prize and returns, so labels and picture keep their old content
        // unseen.
        _prize.Object.ActiveSelf = collectible is not null;
        if (collectible is null)
            return;
        _truckButton.Object.ActiveSelf = collectible is CollectibleTruck;
        _topLabel.Text = collectible is CollectibleItem ? $"X{collectible.Amount}" : "";
        _bottomLabel.Text = collectible.PlainCaption();
        _uiCollectible.UpdateCollectible(collectible, enableParticles: collectible is CollectibleTruck);
    }

    void TryToOfferToShowTruckInStore()
    {
        // The store is asked before the player is, since the offer makes sense only for a truck
        // that can be found there.
        if (Collectible is CollectibleTruck { TruckServerData.PrefabName: var name } && Managers.Player.TrucksStoreModel.TryGetTruck(name, out _))
            PrizeTrucks.OfferToShow(name, MenuEventHelper.ShowRouletteWindow).RunLogged();
    }
}
