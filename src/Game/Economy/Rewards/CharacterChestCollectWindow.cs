using Drayline.Config;
using Drayline.Profiles;
using Drayline.Rewards;
using Drayline.Utils.Extensions;
using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>
/// Shows what was won, one card after the other. A tap, the back key or two seconds lead to the next one; the last one waits until
/// the player takes everything, which then flies to where it belongs.
/// </summary>
public sealed class CharacterChestCollectWindow : CharacterWindow
{
    /// <summary>Seconds of real time.</summary>
    const double CardTime = 2;
    const float TurnTime = 0.15f;

    /// <summary>So many lines have room beside the card; more get smaller.</summary>
    const float FullSizeLines = 8;

    static readonly System.Numerics.Vector3 _edgeOn = new(0, 1, 1);

    readonly Stack<Collectible> _collectibles = [];
    readonly List<Collectible> _fullCollectibles = [];
    readonly SerialDisposable _nextCard = new();
    Localized _localizedTitle = null!, _localizedName = null!;
    UICollectible _uiCollectible = null!;
    UIButton _buttonCollect = null!;
    Text _truckName = null!;
    Transform _card = null!, _seen = null!;
    SceneObject _goOn = null!;
    Image _cardLine = null!, _maker = null!;
    Tween? _turning;
    Shade _cardFace = null!;
    Beams _light = null!;
    Lamps _progress = null!;
    bool _needToShowFloatingAnimation = true;

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowChestCollect;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    /// <summary>From <see cref="Collect"/> until the player has taken the last card.</summary>
    public bool IsShowInProgress { get; set; }

    /// <summary>What was taken is still on its way.</summary>
    public bool IsFloatingCollectiblesInAnimation { get; set; }

    /// <summary>Experience alone has no card: nothing is there to be shown.</summary>
    public static bool HasCards(ChestContains chest) => Cards(chest).Any();

    /// <summary>Lays the cards ready; they begin when the window is shown. Ends when the player has taken the last one.</summary>
    public async Task Collect(ChestContains chest, bool needToShowFloatingAnimation)
    {
        _needToShowFloatingAnimation = needToShowFloatingAnimation;
        _collectibles.Clear();
        foreach (var card in Cards(chest))
            _collectibles.Push(card);
        _fullCollectibles.Clear();
        _fullCollectibles.AddRange(_collectibles);
        if (chest.Exp > 0)
            _fullCollectibles.Add(new CollectibleRespect(chest.Exp));
        IsShowInProgress = true;
        await Platform.Loop.Until(() => !IsShowInProgress || !this.Alive());
    }

    /// <summary>The last one is shown first.</summary>
    static IEnumerable<Collectible> Cards(ChestContains chest)
    {
        if (chest.Silver > 0)
            yield return new CollectibleCash(chest.Silver);
        if (chest.Gold > 0)
            yield return new CollectibleGold(chest.Gold);
        foreach (var part in chest.KnownParts())
            yield return part;
        foreach (var truck in chest.Trucks ?? [])
            yield return new CollectibleTruck(truck);
        if (chest.Fuel > 0)
            yield return new CollectibleFuel(chest.Fuel);
        if (chest.RouletteChipsGetter?.Invoke() is > 0 and var chips)
            yield return new CollectibleChips(chips);
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_buttonCollect, CollectAll);
        _progress.Count = Math.Max(_collectibles.Count, 1);
        _progress.Object.ActiveSelf = _seen.Object.ActiveSelf = _collectibles.Count > 1;
        ShowNext();
        _turning = _card.ScaleTo(1, 2 * TurnTime).From(_edgeOn).With(Ease.OutBack).InRealTime();
    }

    protected override void OnDeactivate()
    {
        _nextCard.Disposable = null;
        _turning?.Kill();
        // Hidden from outside, by the start of another scene: whoever waits for the player goes on.
        IsShowInProgress = false;
        base.OnDeactivate();
    }

    public override bool OnBackKey()
    {
        if (_buttonCollect.Object.ActiveSelf)
            CollectAll();
        return true;
    }

    void ShowNext()
    {
        if (!_collectibles.TryPop(out var card))
        {
            IsShowInProgress = false;
            return;
        }
        var message = card.CollectMessage;
        _localizedName.Object.ActiveSelf = message.Term.Length > 0;
        _localizedName.SetParameters();
        foreach (var (name, value) in message.Params)
            _localizedName.SetParameter(name, value);
        _localizedName.Term = message.Term;
        _localizedTitle.Term = message.Header;
        _truckName.Object.ActiveSelf = card is CollectibleTruck;
        _truckName.Text = (card as CollectibleTruck)?.TruckName ?? "";
        // A part fits no other maker's trucks.
        var maker = (card as CollectibleItem)?.ItemData.Brand is { Length: > 0 } brand ? Platform.Ui.FindSprite("makers/" + brand.ToLowerInvariant()) : null;
        _maker.Object.ActiveSelf = maker is not null;
        _maker.Sprite = maker;
        _uiCollectible.UpdateCollectible(card, enableParticles: true);
        Paint(card.Type);
        _progress.Lit = _progress.Count - _collectibles.Count;
        CollectionInstantiator.Update<UICollectibleLine, Collectible>(
            _seen, _fullCollectibles.Take(_progress.Lit), static (line, seen) => line.Show(seen));
        _seen.LocalScale = System.Numerics.Vector3.One * Math.Min(1, FullSizeLines / _progress.Count);

        _buttonCollect.Object.ActiveSelf = _collectibles.Count == 0;
        _goOn.ActiveSelf = _collectibles.Count > 0;
        _nextCard.Disposable = _collectibles.Count == 0 ? null
            : InputManager.SkipPressed.Merge(Observable.Timer(TimeSpan.FromSeconds(CardTime))).Take(1).Subscribe(_ => TurnCard());
    }

    void TurnCard()
    {
        _turning?.Kill();
        _turning = new Sequence()
            .Append(_card.ScaleTo(_edgeOn, TurnTime))
            .Append(() =>
            {
                ShowNext();
                UISounds.Play(ShowSound);
            })
            .Append(_card.ScaleTo(1, TurnTime))
            .Of(this).InRealTime();
    }

    void Paint(RewardType type)
    {
        var colour = UICollectibleLine.ColourOf(type);
        _light.Colour = colour.WithAlpha(0.3f);
        _cardLine.Colour = _localizedTitle.Target!.Colour = Colour.Lerp(colour, Colour.White, 0.3f);
        _cardFace.Run(Colour.Lerp(colour, Colour.Black, 0.3f), Colour.Lerp(colour, Colour.Black, 0.9f));
    }

    void CollectAll()
    {
        if (!IsShowInProgress)
            return;
        IsFloatingCollectiblesInAnimation = _needToShowFloatingAnimation && _fullCollectibles.Count > 0;
        if (IsFloatingCollectiblesInAnimation)
        {
            var floating = _manager.GetWindow<FloatingCollectibleWindow>();
            floating.AfterCompleteAnimations = () => IsFloatingCollectiblesInAnimation = false;
            floating.SetCollectible(_fullCollectibles, _uiCollectible.Transform);
        }
        _fullCollectibles.Clear();
        _buttonCollect.Object.ActiveSelf = false;
        IsShowInProgress = false;
    }
}
