using System.Numerics;

namespace Velmora.Engine.Device;

/// <summary>The computer or phone that the game runs on.</summary>
public interface IDevice
{
    /// <summary>The same at each start of this computer with the same backend. It opens the account there.</summary>
    string Id { get; }
    string Name { get; }
    string ProductId { get; }
    string OperatingSystem { get; }
    string Processor { get; }
    int MemoryMegabytes { get; }
    string Graphics { get; }
    string GraphicsVersion { get; }

    /// <summary>0 when it is unknown.</summary>
    int GraphicsMemoryMegabytes { get; }

    /// <summary>No graphics card: the processor draws.</summary>
    bool IsGraphicsSoftware { get; }

    /// <summary>The picture's size in pixels: that of the window, or of the whole screen.</summary>
    Vector2 ScreenSize { get; }
    Vector2 DisplaySize { get; }
    int DisplayCount { get; }
    int RefreshRate { get; }

    /// <summary>What the window shows, as a PNG; none without a window. Call it at the end of a frame.</summary>
    byte[]? TakePicture();

    /// <summary>Dots per inch, never 0.</summary>
    float Dpi { get; }

    /// <summary>Pixels that no camera hole or rounded corner covers: left, bottom, width, height.</summary>
    Vector4 SafeArea { get; }

    /// <summary>The system's language, as "en" or "ru".</summary>
    string Language { get; }

    /// <summary>Fires after each change of the picture's size, in pixels.</summary>
    event Action? Resized;
}
