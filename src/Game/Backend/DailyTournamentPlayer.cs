using Drayline.Profiles;

namespace Drayline.Server;

/// <summary>Somebody who takes part in a tournament.</summary>
public sealed class DailyTournamentPlayer
{
    public string? UserID;

    /// <summary>Milliseconds.</summary>
    public int Time;
    public string? Nickname;
    public Avatar Avatar;

    /// <summary>The look of the truck, packed.</summary>
    public string? TruckVisuals;
}
