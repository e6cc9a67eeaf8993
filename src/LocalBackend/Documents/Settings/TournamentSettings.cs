namespace Drayline.LocalBackend.Documents;

sealed class TournamentSettings
{
    public int Rivals;

    /// <summary>No race starts in the last seconds of a tournament, so that all can finish.</summary>
    public int CooldownSeconds;
}
