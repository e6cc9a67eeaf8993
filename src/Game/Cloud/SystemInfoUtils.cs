using AWS;
using Newtonsoft.Json;

namespace Drayline.Core;

/// <summary>A short description of the machine for the login and the race reports.</summary>
public static class SystemInfoUtils
{
    const int PublicIdLength = 8;

    /// <summary>Name of the quality settings in force; whoever manages them sets it.</summary>
    public static Func<string> QualityGroupName { get; set; } = static () => "";

    static string DeviceModel =>
        Velmora.Services.ServiceContainer.Default == null ? Platform.Device.ProductId : Services.SystemInfoService.DeviceProductID;

    /// <summary>Tells computers apart in reports. The whole id signs the player in, so only its beginning is given away.</summary>
    public static string PublicDeviceId => Platform.Device.Id is { Length: > PublicIdLength } id ? id[..PublicIdLength] : Platform.Device.Id;

    static string Resolution
    {
        get
        {
            var size = Platform.Device.ScreenSize;
            return $"{size.X:0} x {size.Y:0} @ {Platform.Device.RefreshRate}Hz";
        }
    }

    public static Dictionary<string, string> GetShortSystemInfoDictionary() => new()
    {
        ["deviceModel"] = DeviceModel,
        ["sysMemSize"] = $"{Platform.Device.MemoryMegabytes}",
        ["gdName"] = Platform.Device.Graphics,
        ["gdVersion"] = Platform.Device.GraphicsVersion,
        ["gMemSize"] = $"{Platform.Device.GraphicsMemoryMegabytes}",
        ["resolution"] = Resolution,
        ["deviceLanguage"] = Platform.Device.Language,
        ["currentLanguage"] = Platform.Texts.CurrentLanguage,
    };

    /// <summary>As a quoted text that can stand in a request.</summary>
    public static string GetShortSystemInfoDictionaryJson() =>
        GraphQLText.Quote(JsonConvert.SerializeObject(GetShortSystemInfoDictionary()));

    /// <inheritdoc cref="GetShortSystemInfoDictionaryJson"/>
    public static string GetShortHardwareInfoStringJson() => GraphQLText.Quote($"{DeviceModel}_{Resolution}_{QualityGroupName()}");
}
