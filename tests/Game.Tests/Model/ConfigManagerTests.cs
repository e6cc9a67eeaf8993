using Drayline.Config;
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
    public void WhatANewerDocumentAddsCostsOnlyItself()
    {
        Assert.True(ConfigManager.SetAdditionalConfigFromJson(
            """
            {
              "Story": [{"UID":"Old","Tier":"TIER_1","Fuel":2}, {"UID":"New","Tier":"TIER_9","Fuel":3}],
              "Weather": {"Rain":true},
              "Trucks": [{"ConfigKey":"A","Tier":"TIER_1"}]
            }
            """,
            """{"Fuel":{"FuelMax":"lots","FuelDelta":1}}"""));

        var economy = ConfigManager.AdditionalConfig;
        Assert.Equal([(CarTierEnum.TIER_1, 2), (CarTierEnum.UNKNOWN, 3)], economy.Story.Select(race => (race.Tier, race.Fuel)));
        Assert.Equal((0, 1), (economy.Fuel.FuelMax, economy.Fuel.FuelDelta));
        Assert.Empty(economy.Ladder);
        Assert.True(economy.TruckConfigServerDataMap.ContainsKey("A"));
    }

    [Fact]
    public void ATruckWithTwoRowsIsReported()
    {
        Assert.False(ConfigManager.SetAdditionalConfigFromJson("""{"Trucks":[{"ConfigKey":"A"},{"ConfigKey":"A"}]}""", "{}"));
        Assert.Equal(2, ConfigManager.AdditionalConfig.Trucks.Count);
    }
}
