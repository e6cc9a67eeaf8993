/*
 * Checks how QualityManager picks a settings group from a platform, a device, a graphics card
 * probe and a bias, using a small table of three groups.
 */
using Drayline.Config;
using Drayline.Visuals;
using Velmora.Services;

namespace Drayline.Game.Tests.Visuals;

public sealed class QualityManagerTests
{
    /// <summary>
    /// The order matters because a bias moves along it, and "both" stands in two groups so that the
    /// first match has to win.
    /// </summary>
    static readonly QualitySettingsGroupInfo[] groups =
    [
        new() { Name = "Default", DeviceProductIDs = ["big"] }, new() { Name = "Medium", DeviceProductIDs = ["small", "both"] },
        new() { Name = "Low", DeviceProductIDs = ["old", "both"] },
    ];

    /// <summary>
    /// On Standalone the card decides and the device does not: "small" gets Default with a card and
    /// Low without. On Android the device picks the entry. The bias then shifts the index within
    /// the table's ends, so "old" at 2 with -5 stops at 0, Default.
    /// </summary>
    [Theory]
    [InlineData(PlatformTypeEnum.Standalone, true, "small", 0, "Default")]
    [InlineData(PlatformTypeEnum.Standalone, false, "small", 0, "Low")]
    [InlineData(PlatformTypeEnum.Standalone, true, "small", 1, "Medium")]
    [InlineData(PlatformTypeEnum.Standalone, false, "small", 5, "Low")]
    [InlineData(PlatformTypeEnum.Android, true, "small", 0, "Medium")]
    [InlineData(PlatformTypeEnum.Android, true, "both", 0, "Medium")]
    [InlineData(PlatformTypeEnum.Android, true, "old", 1, "Low")]
    [InlineData(PlatformTypeEnum.Android, true, "old", -5, "Default")]
    public void TheDeviceGetsItsGroup(PlatformTypeEnum platform, bool hasGraphicsCard, string device, int bias, string expected)
    {
        using var quality = new QualityManager(() => hasGraphicsCard);
        var group = quality._GetQualitySettingsGroupInfo(new DebugSystemInfoService(device, platform), groups, bias);
        Assert.Equal(expected, group.Name);
        Assert.DoesNotContain(group, groups);
    }

    [Fact]
    public void AnUnknownDeviceGetsTheUsualSettings()
    {
        using var quality = new QualityManager(() => true);
        var group = quality._GetQualitySettingsGroupInfo(new DebugSystemInfoService("new", PlatformTypeEnum.iOS), groups, 0);
        Assert.Equal((3, uint.MaxValue), (group.QualityLevel, group.PreviewTexturesStorageSize));
    }
}
