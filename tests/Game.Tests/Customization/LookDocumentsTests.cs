/*
 * Reads the game's own content documents and checks that colours, places, prices and decals arrive
 * with usable values. The second test also applies the decal configuration twice, to see that the
 * old models are ended and replaced.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Drayline.Customization;
using Drayline.Game.Tests.Model;
using R3;
using Velmora.Engine.Maths;

namespace Drayline.Game.Tests.Customization;

public sealed class LookDocumentsTests
{
    [Fact]
    public void ColoursAndPlacesAreReadFromTheDocuments()
    {
        using var stage = new PlayerStage();
        var tiers = LocalDatabase.Read<TierConfigContainer>("tiers").TierConfig;
        // Covers the tiers that have trucks. White and zero are refused because a value that was
        // not read could pass unnoticed as one of them.
        Assert.All(PlayerStage.Economy.Trucks.Select(truck => truck.Tier).Distinct(), tier =>
        {
            Assert.NotEqual(Colour.White, tiers[tier].TierColor);
            Assert.NotEqual(Vector2.Zero, tiers[tier].Size);
            Assert.Contains(tiers[tier].Marks, mark => mark.LevelType == LevelTypeEnum.Career && mark.AnchoredPosition != Vector2.Zero);
        });

        var paints = LocalDatabase.Read<SharedPaintsContainer>("paints").SharedPaints;
        // InRange includes its upper end, so the last valid index is the count less one.
        Assert.All(PlayerStage.Economy.PaintCost, price => Assert.InRange(price.PaintIndex, 0, paints[price.PaintType].List.Count - 1));
        Assert.True(paints[CarPaintTypeEnum.Metallic].List.Select(paint => paint.AlbedoColor).Distinct().Count() > 3);
    }

    [Fact]
    public void TheDecalsOfTheContentStandInTheirCategories()
    {
        var decals = new CarDecalCategoriesModel();
        decals.ApplyConfig(new Config.Config(), new AdditionalConfig());
        var first = decals.CarDecalCategoryModelDictionary["Animals"];
        var ended = false;
        // The second callback runs when the property completes, which the next ApplyConfig must
        // bring about for the models it replaces.
        first.SilverCost.Subscribe(static _ => { }, _ => ended = true);
        decals.ApplyConfig(new Config.Config(), new AdditionalConfig());
        Assert.True(ended);
        Assert.NotSame(first, decals.CarDecalCategoryModelDictionary["Animals"]);
        Assert.Contains("bat", decals.CarDecalCategoryModelDictionary["Animals"].CarDecalModelIds);
        Assert.All(decals.CarDecalModelDictionary.Values, decal => Assert.True(decal.DecalTextureInfo.Size is { X: > 0, Y: > 0 }));
    }
}
