/*
 * Plays a first session and a second one on the same folder, to show that a purchase and a
 * nickname survive a restart of both game and backend. The first loads the configuration, logs in,
 * buys a truck and changes the name; the second only logs in and compares.
 */
using Drayline.Core;
using Drayline.Server;

namespace Drayline.Game.Tests.Cloud;

public sealed class FirstEveningTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("evening").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void WhatWasBoughtIsThereTomorrow()
    {
        string id, truck;
        int gold;
        using (var game = new CloudGame(folder))
        {
            var config = game.Wait(Backend.Config(null, default));
            Assert.NotNull(config);
            // The shop's offers are read from this configuration below, so it must be loaded
            // before a truck is chosen.
            Assert.True(ConfigManager.SetAdditionalConfigFromJson(config.AdditionalConfigStaticPart,
                config.AdditionalConfigDynamicPart));
            Assert.True(ConfigManager.SetServerConfigFromJson(config.MainConfigJson!));

            game.Wait(Backend.Login());
            var profile = CloudGame.Profile;
            Assert.True(profile.IsNew);
            var goldBefore = profile.Gold;

            // A price of 0 is skipped, for the test must see gold being spent, and the new player
            // must be able to afford the truck.
            var offer = ConfigManager.StoreTrucks.First(row => row.Gold > 0 && row.Gold <= profile.Gold);
            var bought = Assert.Single(game.Wait(Backend.ProfileTruckBuy(offer.ShopId, forGold: true)).Contains!.Trucks);
            Assert.Equal(goldBefore - offer.Gold, profile.Gold);
            Assert.False(profile.IsNew);

            // Cyrillic letters and angle brackets would show an encoding mistake on the way or in
            // the file.
            game.Wait(Backend.ChangeNickname("Ёжик <Co>", paid: false));
            (id, truck, gold) = (profile.ID, bought.TUID, profile.Gold);
            Assert.Empty(game.Failures.Messages);
        }

        // The first game has been disposed by now, so what is found here came from the files and
        // not from memory.
        using (var game = new CloudGame(folder))
        {
            game.Wait(Backend.Login());
            var profile = CloudGame.Profile;
            Assert.Equal((id, gold, "Ёжик <Co>"), (profile.ID, profile.Gold, profile.Nickname));
            Assert.Equal(truck, Assert.Single(profile.Trucks).TUID);
            Assert.False(profile.IsNew);
        }
    }
}
