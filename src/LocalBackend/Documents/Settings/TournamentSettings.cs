namespace Drayline.LocalBackend.Documents;

sealed class TournamentSettings
{
    public int Rivals;

    /// <summary>No race starts in the last seconds of a tournament, so that all can finish.</summary>
    public int CooldownSeconds;

    /// <summary>Keys of what is pulled on the days with a trailer.</summary>
    public List<string> Trailers = [];
}
