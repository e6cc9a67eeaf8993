using Drayline.Config;
using Drayline.Core.Events;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// After a career race that was won: the rival's own words. A boss also leaves his gold, with a crowd around, and the last one the crown.
/// </summary>
public sealed class BossDefeatedWindow : BossMessageWindow
{
    /// <summary>Seconds after which a rocket bursts.</summary>
    static readonly double[] _rockets = [0.5, 1.1, 1.5, 2.4];

    readonly List<Image> _bosses = [];
    SceneObject _crowd = null!, _crown = null!, _cheers = null!;
    Localized _title = null!;
    Amount _gold = null!;

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowEnemyDefeated;

    /// <summary>Leads away from the race.</summary>
    public Action Leave { get; set; } = static () => RaceEventsHelper.Exit();

    protected override Action AfterHide => Leave;

    protected override string GetMessageTerm(string? raceUid) => "BossDefeated/" + (Level.RaceConfigServerData?.Racer ?? DefaultRacer);

    protected override void OnActivate()
    {
        base.OnActivate();
        var tiers = Managers.Player.Tiers;
        var isBoss = tiers.Any(static tier => tier.CareerLevels.LastOrDefault() == Level);
        var isLast = isBoss && tiers[^1].Tier == Tier;
        _crowd.ActiveSelf = _cheers.ActiveSelf = isBoss;
        _crown.ActiveSelf = isLast;
        _truckImage.Object.ActiveSelf = _characterTruckCard.Object.ActiveSelf = !isLast;
        if (!isBoss)
            return;
        _title.Term = isLast ? "Windows/BossDefeated/Crown" : "Windows/BossDefeated/Team";
        _gold.Text = $"+{Level.RaceConfigServerData?.Reward.GetValueOrDefault(ResourceTypeEnum.Gold).Grouped()}";
        foreach (var (boss, tier) in _bosses.Zip(tiers))
            boss.Sprite = TeamPictures.Racer(tier.Tier, tier.CareerLevels.LastOrDefault()?.RaceConfigServerData?.Racer ?? DefaultRacer);
        foreach (var seconds in _rockets)
            Observable.Timer(TimeSpan.FromSeconds(seconds)).Subscribe(static _ => UISounds.Play(SoundsEnum.Firework_se_burst01)).AddTo(ActivateDisposables);
    }
}
