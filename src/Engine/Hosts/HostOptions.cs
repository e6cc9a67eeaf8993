using Velmora.Engine.Data;

namespace Velmora.Engine.Hosts;

public sealed record HostOptions
{
    public string Title { get; init; } = "Drayline";
    public string Version { get; init; } = Velmora.Utils.GameVersion.Full;
    public string Identifier { get; init; } = "drayline";

    /// <summary>What the game loads.</summary>
    public string ContentFolder { get; init; } = Velmora.Utils.ContentFolder.Path;

    /// <summary>Where the player's files go.</summary>
    public string DataFolder { get; init; } = "";

    /// <summary>From <see cref="DeviceId.Own"/>, for one who has to know it before there is a host.</summary>
    public string? OwnDeviceId { get; init; }

    /// <summary>Host names that are answered on this computer.</summary>
    public LocalHosts? LocalHosts { get; init; }

    /// <summary>The address of a backend that is not the game's own. The device has another id for each.</summary>
    public string OutsideBackend { get; init; } = "";

    /// <summary>Runs on another thread while the window opens, which takes its time.</summary>
    public Action? ReadAhead { get; init; }

    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;
    public bool IsFullScreen { get; init; }

    /// <summary>The window opens as the player has left it, whatever width and height say.</summary>
    public bool RemembersWindow { get; init; }

    /// <summary>For screens without a window manager, where no window ever gets the focus.</summary>
    public bool IgnoresFocus { get; init; }

    /// <summary>A template is read again when its file has changed; debug builds always do so.</summary>
    public bool FollowsTemplates { get; init; }

    /// <summary>A link that the system started the game with.</summary>
    public string StartLink { get; init; } = "";
}
