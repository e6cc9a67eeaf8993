/*
 * Follows a bought look from one player to another. The first career buys a paint and a decal,
 * races in the tournament and ends; a second career in the same folder then meets that recording
 * as its rival. The folder links the two, so it is deleted only in Dispose.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Customization;
using Drayline.Visuals;
using Velmora.Engine.Maths;
using static Drayline.Fixtures.EventPlayer;

namespace Drayline.Game.Tests.Customization;

public sealed class RecordedLookTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("recorded").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void ASecondPlayerMeetsTheTruckAsItWasBought()
    {
        // Packing and unpacking first gives a colour that the packed form can hold exactly, so the
        // comparison with the rival's paint can be exact.
        var paint = new PaintData(CarPaintTypeEnum.Metallic, 5, PackedColour.Unpack(PackedColour.Pack(new Colour(0.1f, 0.7f, 0.4f))));
        var eagle = new DecalData(0, "eagle", DecalPose.OnRightSide(new(1, 1.5f, -1.4f), new(1.2f, 0.8f)).Twisted(17).Flipped().Matrix, true, 1);
        string first;
        using (var player = Careers.Begin(CareerPoint.Champion, folder))
        {
            player.GoHome();
            player.OpenTournament();
            var look = Managers.Player.SelectedCarModel.CurrentValue!.CustomizationModel;
            look.DecalsModel.CurrentDecalLayers.Add(eagle);
            look.Cart.AddDecal(eagle);
            look.Cart.Add(paint);
            Assert.Equal(BuyResult.Success, player.Game.Await(look.Cart.BuyAsync()));
            look.Reset();
            Race(player);
            // Read while the first player is still logged in, to recognise the rival later.
            first = Managers.Profiles.Current!.ID;
            // Forgets the device, so that the next career in this folder begins as another player.
            player.Game.Await(AWS.Credential.DeviceForget(TestContext.Current.CancellationToken));
        }

        // The same truck and the same driving, a little later: the first player is the next rival.
        using var second = Careers.Begin(CareerPoint.Champion, folder, date: TestDate.Start.AddHours(1));
        second.GoHome();
        second.OpenTournament();
        Race(second);
        // Makes sure of the rival before the race; the looks compared below would mean nothing for
        // anyone else.
        Assert.Equal(first, Tournament.GetOpponent(Managers.Profiles.Current!.ID)!.UserID);
        second.Click("buttonStartRace");
        var rival = second.DriveRace().OtherCarController!.CarView;

        Assert.Equal(paint, rival.CarModel!.CustomizationModel.PaintModel.CurrentPaint.CurrentValue);
        Assert.Equal([eagle], rival.CarModel.CustomizationModel.DecalsModel.CurrentDecalLayers);
        // The bought paint has no livery, so this is the eagle.
        Assert.NotNull(((CarVisuals)rival.CarVisuals!).PaintOverlay);
    }

    /// <summary>
    /// Expects the tournament to be open and returns at the standings, answering what comes up on
    /// the way.
    /// </summary>
    static void Race(SoftwarePlayer player)
    {
        player.Click("buttonStartRace");
        player.DriveRace();
        player.Click("_garageButton");
        player.AnswerUntil(() => player.Find("_profileButton") is not null, atMost: 60, "the standings");
    }
}
