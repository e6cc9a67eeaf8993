namespace Velmora.Engine.Device;

/// <summary>The running program as the system sees it.</summary>
public interface IApplication
{
    string Version { get; }
    string Identifier { get; }
    string ProductName { get; }

    /// <summary>"Standalone" on desktops.</summary>
    string Platform { get; }
    bool IsDebugBuild { get; }

    /// <summary>The link that started the program; empty without one.</summary>
    string StartLink { get; }

    /// <summary>Where the player's files lie, the log among them; empty when none are kept.</summary>
    string DataFolder { get; }

    bool IsFullScreen { get; set; }
    bool HasFocus { get; }

    event Action<bool>? FocusChanged;

    /// <summary>True: the window was minimised. False: it is back.</summary>
    event Action<bool>? Paused;
    event Action? LowMemory;
    event Action<string>? OpenedByLink;

    /// <summary>The program ends after this frame.</summary>
    event Action? Quitting;

    void Quit(int exitCode = 0);

    /// <summary>The game cannot go on: the player reads why, and the program ends with a failure code.</summary>
    void Fail(Exception error);

    void OpenAddress(string address);

    /// <summary>The system's own sign that the program is busy.</summary>
    bool ShowsActivity { get; set; }
}
