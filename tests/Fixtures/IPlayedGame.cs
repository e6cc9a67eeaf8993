namespace Drayline.Fixtures;

/// <summary>A game that somebody plays from outside, in a window or without one.</summary>
public interface IPlayedGame
{
    RemoteTestLines Lines { get; }

    /// <summary>Presses that place, in parts of the window from its lower left corner, for so many seconds.</summary>
    void Press(float x, float y, double seconds);

    /// <summary>Pulls what lies under the middle of the window, by parts of the window.</summary>
    void Pull(float x, float y);

    /// <summary>"Escape", "Return", "Up" or "n".</summary>
    void Key(string key);

    void Wait(double seconds);

    /// <summary>Ends the test, with what the game said last.</summary>
    void Fail(string why);
}
