/*
 * Checks how views of truck pictures share, renew and release them. Views are taken from
 * CarPreviewCache for a truck of the player; trucks of equal look get the same picture, and a
 * picture lasts until its last view is disposed or the storage budget pushes it out. Update
 * renders by pumping the host until the task is done. The budget is static, so the constructor
 * sets it for the test and Dispose puts the former value back.
 */
using Drayline.Config;
using Drayline.Customization;
using Drayline.Game.Tests.Model;
using Drayline.MVVM.Models;
using Drayline.UI;
using Drayline.Visuals;
using Velmora.Engine;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Visuals;

public sealed class CarPreviewTests : IDisposable
{
    /// <summary>
    /// Bytes of one picture of 256 by 256 pixels at four bytes each: 262,144.
    /// </summary>
    const int PictureSize = 256 * 256 * 4;

    readonly PlayerStage stage = new();
    /// <summary>
    /// Field initialisers run before the constructor body, so this holds the value from before the
    /// test changed it.
    /// </summary>
    readonly uint budget = PreviewTextureCache.PreviewTexturesStorageSize;

    public CarPreviewTests()
    {
        // The first two are the same model and look alike until one is changed; the third differs
        // from the start.
        stage.Apply(PlayerStage.Truck("T1_Grendal_G63", "first"), PlayerStage.Truck("T1_Grendal_G63", "second"), PlayerStage.Truck("T1_Fairhaul_C12", "third"));
        // Room for ten pictures, more than these tests make, so nothing is pushed out unless a
        // test lowers the budget.
        PreviewTextureCache.PreviewTexturesStorageSize = 10 * PictureSize;
    }

    public void Dispose()
    {
        PreviewTextureCache.PreviewTexturesStorageSize = budget;
        stage.Dispose();
    }

    IPreviewTextureCache Get(string truck) => CarPreviewCache.Get(ModelOf(truck), SnapshotType.GarageSuiatableTruck);

    CarModel ModelOf(string truck) => stage.Player.GetCarModelByTUID(truck)!;

    /// <summary>
    /// Rendering advances with the host, so the task is pumped to its end first; GetResult then
    /// rethrows a failure instead of hiding it.
    /// </summary>
    void Update(IPreviewTextureCache preview)
    {
        var update = preview.UpdatePreviewTextureAsync();
        stage.Host.Until(() => update.IsCompleted);
        update.GetAwaiter().GetResult();
    }

    static int WidthOf(IPreviewTextureCache preview) => preview.Texture.CurrentValue.Width;

    [Fact]
    public void TrucksThatLookAlikeShareAPictureUntilOneIsPainted()
    {
        using var first = Get("first");
        Update(first);
        // This view was not updated itself. It counts as cached because the first truck's picture
        // fits its look.
        using (var second = Get("second"))
            Assert.True(second.IsCached());

        var paint = ModelOf("second").CustomizationModel.PaintModel;
        paint.SetCurrentPaint(new PaintData(CarPaintTypeEnum.Metallic, 1, Colour.White));
        // A new view is taken after painting, so it is looked up by the new look, for which no
        // picture exists yet.
        using var painted = Get("second");
        Assert.False(painted.IsCached());
    }

    [Fact]
    public void ACardThatIsShownAgainHasTheTruckAsItIsPaintedNow()
    {
        // Made with the snapshot type the card is expected to use; with another type the card
        // could not end up with this same texture.
        using var twin = CarPreviewCache.Get(ModelOf("first"), SnapshotType.GarageTruckSelect);
        Update(twin);
        var canvas = new SceneObject("canvas", transform: new RectTransform()).Add<Canvas>();
        var card = Platform.Templates.Create("parts/GarageTruckCard", canvas.Transform).Get<UIGarageTruckCard>()!;
        card.Object.ActiveSelf = true;
        ITexture? Shown()
        {
            card.Show("second", null, loadPreview: true);
            var image = card.Object.GetAllBelow<RawImage>().Single();
            // Until its picture is loaded a view has a placeholder one pixel wide, so reaching the
            // twin's width marks the real picture.
            stage.Host.Until(() => image.Picture!.Width == WidthOf(twin));
            return image.Picture;
        }

        Assert.Same(twin.Texture.CurrentValue, Shown());
        ModelOf("second").CustomizationModel.PaintModel.SetCurrentPaint(new PaintData(CarPaintTypeEnum.Metallic, 1, Colour.White));
        Assert.NotSame(twin.Texture.CurrentValue, Shown());
    }

    [Fact]
    public void DecalsMakeALookOfTheirOwnAndATriedOneIsNotKeptForThePaidOne()
    {
        // The file path depends on the look, so comparing paths shows whether two looks are told
        // apart on disk.
        string FileOf(string truck) => CarPreviewLoader.GetTemporaryAppCacheTexturePath(new(SnapshotType.GarageSuiatableTruck, ModelOf(truck)));
        var (look, bare) = (ModelOf("second").CustomizationModel, FileOf("second"));
        using var first = Get("first");
        Update(first);

        // Two alike layers must not cancel each other out.
        var bat = new DecalData(0, "bat", DecalPose.OnRightSide(new(1, 1.5f, -1), new(1, 1)).Matrix, false, 1);
        look.DecalsModel.CurrentDecalLayers.AddRange([bat, bat]);
        using var tried = Get("second");
        Assert.False(tried.IsCached());
        Assert.NotEqual(bare, FileOf("second"));

        Update(tried);
        var withDecals = tried.Texture.CurrentValue;
        // Takes the unpaid decals off again. The same view is then updated once more and must
        // follow the model instead of keeping the picture with decals.
        look.Reset();
        Update(tried);
        Assert.NotSame(withDecals, tried.Texture.CurrentValue);
    }

    [Fact]
    public void ThePictureLivesAsLongAsItsLastView()
    {
        var first = Get("first");
        var second = Get("first");
        Update(first);
        first.Dispose();
        // The second Dispose must count for nothing. If it released another hold, the picture
        // would vanish under the second view.
        first.Dispose();
        Assert.Equal((true, false), (second.IsCached(), first.IsCached()));
        second.Dispose();
        using var later = Get("first");
        // With the last view gone the picture was dropped, so a new view starts without one.
        Assert.False(later.IsCached());
    }

    [Fact]
    public void AViewThatLeavesTooEarlyTakesNobodyElsesPictureAway()
    {
        using CancellationTokenSource leaving = new(), closed = new();
        using var first = Get("first");
        using var second = Get("first");
        using var third = Get("first");
        // Three views wait for the same picture, and two give up before it is done. The shared
        // rendering has to go on for the third.
        var updates = new[] { first.UpdatePreviewTextureAsync(leaving.Token), second.UpdatePreviewTextureAsync(closed.Token), third.UpdatePreviewTextureAsync() };
        leaving.Cancel();
        closed.Cancel();
        // A cancelled task does not count as completed successfully, so the two that left must end
        // normally too.
        stage.Host.Until(() => updates.All(static update => update.IsCompletedSuccessfully));
        Assert.Equal(256, WidthOf(third));
    }

    [Fact]
    public void TheOldestPictureMakesRoom()
    {
        // Room for exactly one picture: updating one view pushes out the other's, whose width
        // falls back to the placeholder's 1. Updating the old view again turns the two round.
        PreviewTextureCache.PreviewTexturesStorageSize = PictureSize;
        using var old = Get("first");
        using var young = Get("third");
        Update(old);
        Update(young);
        Assert.Equal((1, 256), (WidthOf(old), WidthOf(young)));
        Update(old);
        Assert.Equal((256, 1), (WidthOf(old), WidthOf(young)));
    }
}
