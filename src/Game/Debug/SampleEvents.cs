using Drayline.Config;
using Drayline.Profiles;
using Drayline.Server;

namespace Drayline.Debugging;

/// <summary>Makes up, on the game's side only, what the sample player would have to wait for.</summary>
public static class SampleEvents
{
    const int Day = 86400;

    static Profile Profile => Managers.Profiles.Current!;

    static int Now => (int)Core.Services.ClientServerTimer.CalculateAdd(0);

    /// <summary>Wins the career races after which tournaments and festival are open.</summary>
    public static async Task Unlock()
    {
        await Backend.AdminProfileModifyProgress("Tier1_3");
        Managers.Player.Tiers[0].CareerLevels.GetRange(0, 3).ForEach(static level => level.IsCompleted.Value = true);
    }

    /// <summary>Enters that of the first tier, as if with a result. The player must have come so far in the career.</summary>
    public static async Task EnterTournament(bool isOver = false, string? trailer = null)
    {
        await Backend.DailyTournamentRegister((int)CarTierEnum.TIER_1);
        var entry = Profile.DailyTournaments[0] with { Time = 1 };
        if (trailer is not null)
            entry.TrailerPrefabName = [trailer];
        if (isOver)
            entry.CooldownTime = entry.FinishTime = Now - 1;
        Profile.DailyTournaments[0] = entry;
        Profile.RaiseProfileChanged();
    }

    /// <summary>Wheel and festival, both some days into their round.</summary>
    public static void BeginSeason()
    {
        var (wheel, festival) = (Profile.Events.Halloween2021Event, Profile.Events.ZorereRadu2021);
        (wheel.StartTime, wheel.CooldownTime, wheel.FinishTime, wheel.SpinsMade) = (Now - Day, Now + 2 * Day, Now + 3 * Day, 12);
        (festival.StartTime, festival.FinishTime, festival.RacesWon) = (wheel.StartTime, wheel.FinishTime, 2);
        Profile.RaiseProfileChanged();
    }

    public static void FillMailbox()
    {
        var contents = new ChestContains { Silver = 5000, Gold = 15, Items = [ConfigManager.AdditionalConfig.Items[0].ItemId] };
        Profile.MailBox.AddRange(((string[])["Repair", "Gift", "Prize"]).Select(name =>
            new MailBoxMessageServerData { MBMUID = name, Title = name, Text = name + "Text", Type = "Info", Contains = contents }));
        Profile.RaiseProfileChanged();
    }
}
