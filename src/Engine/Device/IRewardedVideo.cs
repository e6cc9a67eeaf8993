namespace Velmora.Engine.Device;

/// <summary>Short videos that give something to those who watch them to the end.</summary>
public interface IRewardedVideo
{
    bool IsReady { get; }
    event Action<bool>? ReadyChanged;
    event Action? Opened;

    /// <summary>May come before or after <see cref="Closed"/>.</summary>
    event Action? Rewarded;
    event Action? Closed;

    /// <summary>Once, before the first video.</summary>
    /// <param name="appKey">The game's, at whoever sends the videos.</param>
    void Start(string appKey);

    /// <summary>Nobody can see the game now, or can again.</summary>
    void SetPaused(bool isPaused);

    void Show();

    /// <summary>Wishes of the player, such as "do_not_sell" = "true".</summary>
    void SetOption(string name, string value);
}
