/*
 * Pins down how configuration texts are taken in: one that cannot be read is refused and leaves
 * the current objects in place, and the second economy text is laid over the first. The stage has
 * loaded sound documents beforehand, so there is something to keep.
 */
using Drayline.Core;

namespace Drayline.Game.Tests.Model;

public sealed class ConfigManagerTests : IDisposable
{
    readonly PlayerStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("{\"Fuel\":")]
    [InlineData("null")]
    public void ADamagedDocumentLeavesTheOneBefore(string json)
    {
        var (config, economy) = (ConfigManager.Config, ConfigManager.AdditionalConfig);

        Assert.False(ConfigManager.SetServerConfigFromJson(json));
        Assert.False(ConfigManager.SetAdditionalConfigFromJson("{}", json));

        Assert.Same(config, ConfigManager.Config);
        Assert.Same(economy, ConfigManager.AdditionalConfig);
    }

    [Fact]
    public void TheDynamicPartIsLaidOverTheStaticOne()
    {
        // A given value wins (FuelMax 25), a null leaves FuelDelta at 1, an empty list empties
        // Ladder, and Story, which is not mentioned, stays.
        Assert.True(ConfigManager.SetAdditionalConfigFromJson(
            LocalDatabase.EconomyJson, """{"Fuel":{"FuelMax":25,"FuelDelta":null},"Ladder":[],"IAP":[{"ID":"only","Gold":3}]}"""));

        var economy = ConfigManager.AdditionalConfig;
        Assert.Equal((25, 1), (economy.Fuel.FuelMax, economy.Fuel.FuelDelta));
        Assert.Empty(economy.Ladder);
        Assert.NotEmpty(economy.Story);
        Assert.Equal(3, ConfigManager.InAppsConfig.GoldForIAP("only"));
    }
}
