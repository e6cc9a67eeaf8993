/*
 * Tells the backend that a race begins, with one call chosen by the level's type. Only a
 * tournament gives back something, the opponent's replay; other types return null. An exception
 * from an awaited call passes through to the caller, which must then not start the race.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.UI;

namespace Drayline.Core;

/// <summary>Lets the backend start the races.</summary>
public sealed class BackendRaceReferee : IRaceReferee
{
    public async Task<string?> StartRace(LevelModel level)
    {
        // Held until the method is left, by return or by exception, so the block also spans the
        // awaited calls.
        using var blocker = GlobalWindowBlockerDisposable.SetBlock();
        var id = level.RaceConfigServerData?.UID ?? "";
        switch (level.LevelType)
        {
            case LevelTypeEnum.Career:
                await Backend.StoryRaceStart(id);
                break;
            case LevelTypeEnum.Ladder:
                await Backend.LadderRaceStart(id);
                break;
            case LevelTypeEnum.Series:
                await Backend.SeriesRaceStart(id);
                break;
            // Must stand before the plain DailyBattle case, which would otherwise take these
            // levels too.
            case LevelTypeEnum.DailyBattle when level.AcceptedBossOffer:
                Backend.DailyRaceWithPaidBossStart(Managers.Profiles.Current?.ID ?? "", Managers.Profiles.CancellationToken);
                break;
            case LevelTypeEnum.DailyBattle:
                await Backend.DailyRaceStart();
                break;
            case LevelTypeEnum.ZorereRadu:
                await Backend.ZorereRadu2021Start(Managers.Player.ZorereRadu.SelectedCarToRace);
                break;
            case LevelTypeEnum.Tournament:
                var truck = Managers.Player.SelectedCarModel.Value?.ConfigKey ?? "";
                var answer = await Backend.TournamentRaceStart(level.TournamentId ?? "", level.TournamentOpponentId, truck);
                return answer.Replay;
        }
        return null;
    }
}
