/*
 * Checks that static state is reset between games, and that component names are unique across the
 * engine's and the game's assemblies.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.States;
using Drayline.UI.Windows;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;

namespace Drayline.Game.Tests.Core;

public sealed class StaticStateTests
{
    [Fact]
    public void WhatOneGameLeavesInStaticSlotsDoesNotReachTheNext()
    {
        using (HeadlessHost.Start())
        {
            // These slots are given values that differ from those a fresh game must show, so a
            // slot that is not reset is noticed.
            DraylineBlackboard.OfferId = "left over";
            DraylineBlackboard.IsBuyIAPReturnToPreviousState = false;
            TrucksStoreWindow.TierToSelect = Enum.GetValues<CarTierEnum>()[^1];
            ConfigManager.SetBadWordConfigFromJson("left over");
            Assert.Equal("left over", DraylineBlackboard.OfferId);
        }

        // The first host is already disposed here, so the two games run one after the other.
        using var next = HeadlessHost.Start();
        Assert.Null(DraylineBlackboard.OfferId);
        Assert.True(DraylineBlackboard.IsBuyIAPReturnToPreviousState);
        Assert.Null(TrucksStoreWindow.TierToSelect);
        Assert.DoesNotContain("left over", ConfigManager.BadWordsConfig.BadWordsList);
    }

    /// <summary>
    /// Names are compared without namespace, so two components called Button in different
    /// namespaces would fail. Abstract and open generic types are left out.
    /// </summary>
    [Fact]
    public void NoTwoComponentsShareTheNameByWhichTemplatesFindThem() => Assert.Empty(
        new[] { typeof(Component), typeof(ConfigManager) }.SelectMany(type => type.Assembly.GetTypes())
            .Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericTypeDefinition)
            .GroupBy(type => type.Name).Where(group => group.Count() > 1).Select(group => group.Key));
}
