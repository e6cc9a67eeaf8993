using System.Numerics;
using Drayline.Config;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>What the panel of a tier is made from.</summary>
public sealed record TierPanelData(CarTierEnum Tier, TierInfo Info, Quaternion WorldRotation);

/// <summary>The panels of the tiers on the map, and the shade over the regions that are still locked.</summary>
public sealed class TiersScrollView : AbstractScrollView<TierPanel, TierPanelData>
{
    const int DailyRaceBit = 1 << 7;

    List<Image> _lockedRegions = [];
    RectTransform _dailyRacePlace = null!;
    ReactiveList<TierPanelData> _tierInfos = [];

    /// <summary>Off the coast, as it belongs to no tier.</summary>
    public RaceSelectionMark ButtonDailyRace => field ??= _dailyRacePlace.Object.GetBelow<RaceSelectionMark>(alsoInactive: true)!;

    /// <summary>A bit for each region that lies in the dark: 0 to 4 the tiers, 7 the daily race, which has no region to shade.</summary>
    public int Mask
    {
        get;
        set
        {
            field = value;
            for (var i = 0; i < _lockedRegions.Count; i++)
                _lockedRegions[i].Object.ActiveSelf = (value >> i & 1) != 0;
        }
    }

    /// <summary>Builds the panels and marks anew.</summary>
    public void UpdateTiers(Quaternion worldRotation)
    {
        _tierInfos.Dispose();
        _tierInfos = [];
        Mask = Managers.Player.Tiers.Where(static tier => tier.IsLocked.CurrentValue).Sum(static tier => 1 << (int)tier.Tier - 1)
            | (Managers.Player.DailyRaceModel.IsUnlocked.CurrentValue ? 0 : DailyRaceBit);
        foreach (var (tier, info) in TierConfigContainer.Instance.TierConfig)
            if (info.Visible && Managers.Player.Tiers.Exists(model => model.Tier == tier))
                _tierInfos.Add(new(tier, info, worldRotation));
        ResetData(_tierInfos);
    }
}
