/*
 * Plays one daily tournament against the backend, from buying a truck to handing in a race, and
 * checks the packed looks and replays in both directions. The rival's texts are unpacked and raced
 * again on the game's side, then the player's own look and replay are sent and the backend's
 * record is read from the profile. The steps build on each other: the truck, its look, the
 * progress and the tutorial step are set before registration, and the race is started before it is
 * finished.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Game.Tests.Garage;
using Drayline.Physics;
using Drayline.Server;

namespace Drayline.Game.Tests.Cloud;

/// <summary>Looks and recorded races travel as packed texts that no schema checks, so both sides must read each other's.</summary>
public sealed class TournamentTests
{
    [Fact]
    public void TheGameReadsItsRivalsAndTheBackendReadsThePlayersTruck()
    {
        using var stage = new GarageStage();
        var game = stage.Game;
        var rows = ConfigManager.AdditionalConfig;
        var profile = Managers.Profiles.Current!;
        var open = profile.DailyTournamentsInfoCurrent[0];
        // Leaves time for the whole run before the tournament closes: with 299 left the test is
        // skipped, with 300 it goes on.
        Assert.SkipWhen(open.CooldownTime - profile.Timestamp < 300, "No tournament can be entered just before midnight");
        // The truck must be sold for gold, be of the first tier and have a brand that the open
        // tournament admits.
        var offer = rows.ShopTrucks.First(row => row.CanBuyForGold && rows.FindTruck(row.ConfigKey) is { Tier: CarTierEnum.TIER_1 } truck && open.Brand!.Contains(truck.Brand));
        var bought = game.Await(Backend.ProfileTruckBuy(offer.ShopId, forGold: true)).Contains!.Trucks[0];
        game.Await(Backend.ProfileUpgradeBuy(bought, CarComponentTypeEnum.ENGINE, 1, forGold: true));
        // The level is also set on the local truck, because the look sent later is made from the
        // game's own car model.
        bought.Upgrades[CarComponentTypeEnum.ENGINE] = 1;
        Managers.Player.AddCar(bought, selectCar: true);
        // The decal's matrix mixes 1e-7, -500 and 1.5, so tiny, negative and fractional numbers
        // have to get through.
        game.Await(Backend.CustomizeTruck(
            Managers.Player.SelectedCarModel.CurrentValue!,
            [new CustomizationItemInput { Type = CustomizablePart.Wheels, Index = 1, ForGold = false }],
            new PaintItemInput { Type = CarPaintTypeEnum.Atlas, Index = 0, Color = -1, ForGold = false },
            [new DecalItemInput { Changed = true, DecalTextureId = "star_2", Matrix4x4 = [1e-7f, 0, 1, 0, 0, 1, 0, 0, -500, 0, 0, 0, 101, 1.5f, -1, 1], LayerMask = 1 }]));
        game.Await(Backend.AdminProfileModifyProgress("Tier1_2"));
        game.Await(Backend.SetCurrentTutorialStep(11));

        game.Await(Backend.DailyTournamentRegister(1));
        var id = profile.DailyTournaments[0].ID!;
        var rival = game.Await(Backend.DailyTournamentGetPlayers(id))![0];
        var start = game.Await(Backend.TournamentRaceStart(id, rival.UserID, bought.ConfigKey))!;
        // Equality is exact: the replay, run with the truck from the rival's look, must give the
        // very time the backend listed.
        Assert.Equal(rival.Time, RaceOf(TournamentTruckVisuals.CreateFromBase64(rival.TruckVisuals!)).TimeOf(Replay.CreateFromCompessedBase64(start.Replay!)));

        var look = new TournamentTruckVisuals(Managers.Player.SelectedCarModel.CurrentValue!);
        var replay = RaceOf(look).Drive(() => 0.1f);
        var time = RaceOf(look).TimeOf(replay)!.Value;
        game.Await(Backend.TournamentRaceFinish(
            bought.PrefabName, id, time, replay.ToCompessedBase64(), win: false, false, 0, 0, look, bought.ConfigKey, 60, 0, "\"x\""));
        Assert.Equal(time, profile.DailyTournaments[0].Time);

        // Truck and upgrades come from the look alone, distance and trailer from the tournament,
        // so a level lost in packing would change the race.
        OffscreenRace RaceOf(TournamentTruckVisuals truck)
        {
            var setup = new CarUpgradeSetup();
            foreach (var (component, level) in truck.Upgrades)
                setup.UpgradeStatus[component] = level;
            // Takes the first trailer name; a null or empty list means a race without a trailer.
            var trailer = open.TrailerPrefabName is [var name, ..] ? ConfigManager.Config.Cars[name] : null;
            return new OffscreenRace(ConfigManager.Config.Cars[truck.ConfigKey]!, setup, open.Distance, trailer);
        }
    }
}
