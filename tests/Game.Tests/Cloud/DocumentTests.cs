/*
 * Pins down the text that input objects become when they are written into a GraphQL query: names
 * and enum values stand without quotes, strings with them.
 */
using Drayline.Config;
using Drayline.Server;

namespace Drayline.Game.Tests.Cloud;

public class DocumentTests
{
    /// <summary>
    /// Members left unset are omitted where they are nullable, while plain ones such as Changed
    /// appear as false. The order is fixed by the type and not by the initializer, so Silver set
    /// before Gold still comes second. Floats keep a decimal point or an exponent, NaN becomes 0.0,
    /// and # and line breaks are escaped.
    /// </summary>
    public static TheoryData<BackendInputBase, string> Literals => new()
    {
        { new ItemInput(), "{}" },
        { new PaintItemInput { Type = CarPaintTypeEnum.Metallic, Index = 3, ForGold = false }, "{Type:Metallic,Index:3,ForGold:false}" },
        { new ProfileInput { Silver = 100, Gold = 200 }, "{Gold:200,Silver:100}" },
        { new ProfileInput { Items = [new ItemInput { ItemId = "a", Count = 3 }], story = "Tier1_0" }, """{story:"Tier1_0",Items:[{ItemId:"a",Count:3}]}""" },
        {
            new DecalItemInput { DecalTextureId = "\"#id\"", Matrix4x4 = [1, 0.5f, -2e-9f], LayerMask = 1 },
            """{Changed:false,DecalTextureId:"\"\u0023id\"",Matrix4x4:[1.0,0.5,-2E-09],Mirrored:false,LayerMask:1}"""
        },
        {
            new RacePerformanceStatistics { AvgFPS = 59.5f, StDevFPS = float.NaN, Hardware = "a\nb" },
            """{AvgFPS:59.5,StDevFPS:0.0,Hardware:"a\u000ab"}"""
        },
    };

    [Theory, MemberData(nameof(Literals))]
    public void AStructuredArgumentIsAGraphQlLiteral(BackendInputBase input, string literal) =>
        Assert.Equal(literal, input.ToString());
}
