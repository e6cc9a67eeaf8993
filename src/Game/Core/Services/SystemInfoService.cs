namespace Velmora.Services;

public enum PlatformTypeEnum
{
    Unknown = 0,
    Standalone = 1,
    iOS = 2,
    Android = 3,
    WebGL = 4,
    WSA = 5,
    PS4 = 6,
    XboxOne = 7,
    tvOS = 8,
    Facebook = 9,
    Switch = 10,
    Lumin = 11,
    BJM = 12,
}

public interface ISystemInfoService : IService
{
    /// <summary>The device's product name; the quality settings are chosen by it.</summary>
    string DeviceProductID { get; }
    PlatformTypeEnum CurrentPlatform { get; }
}

/// <summary>The computer the game runs on.</summary>
public sealed class SystemInfoService : ISystemInfoService
{
    string? _deviceProductID;

    public string DeviceProductID =>
        _deviceProductID ?? throw new InvalidOperationException("The device's name is known only after Initialize.");

    public PlatformTypeEnum CurrentPlatform =>
        OperatingSystem.IsWindows() || OperatingSystem.IsMacOS() || OperatingSystem.IsLinux() ? PlatformTypeEnum.Standalone
        : OperatingSystem.IsIOS() ? PlatformTypeEnum.iOS
        : OperatingSystem.IsTvOS() ? PlatformTypeEnum.tvOS
        : OperatingSystem.IsAndroid() ? PlatformTypeEnum.Android
        : OperatingSystem.IsBrowser() ? PlatformTypeEnum.WebGL
        : PlatformTypeEnum.Unknown;

    public void Initialize() => _deviceProductID = System.Runtime.InteropServices.RuntimeInformation.OSDescription;
    public void Dispose() { }
}

/// <summary>Pretends to be another device, so that flows of phones can be tried on a desktop.</summary>
public sealed class DebugSystemInfoService(string deviceProductID, PlatformTypeEnum platform) : ISystemInfoService
{
    /// <summary>Some device of that platform.</summary>
    public DebugSystemInfoService(PlatformTypeEnum platform) : this(platform.ToString(), platform) { }

    public string DeviceProductID { get; } = deviceProductID;
    public PlatformTypeEnum CurrentPlatform { get; } = platform;

    public void Initialize() { }
    public void Dispose() { }
}
