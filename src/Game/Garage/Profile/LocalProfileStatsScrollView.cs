/*
 * Adds the player's id and the game version to the shared statistics.
 */
namespace Drayline.UI;

/// <summary>The player's statistics, with what the support asks for.</summary>
public sealed class LocalProfileStatsScrollView : BaseLocalProfileStatsScrollView
{
    protected override ReactiveList<IStatisticEntry> CreateStats(CompositeDisposable disposables)
    {
        var rows = base.CreateStats(disposables);
        // Appended after the base rows; a best time that arrives later is inserted at index 6 and
        // pushes these down.
        rows.Add(Row("PlayerIdentificator", Managers.Profiles.Current?.ID ?? ""));
        rows.Add(Row("ApplicationVersion", $"{GameVersion.Full}.{BuildInfoManifest.LoadedInstance.buildNumber}".TrimEnd('.')));
        return rows;
    }
}
