/*
 * Checks that CSVParser fills public fields and properties from text, writes them back, and gives
 * a reason for a broken line.
 */
using Velmora.Utils;

namespace Drayline.Base.Tests.Utils;

public class CSVParserTests
{
    public class Part
    {
        public string Name = "";
        public int Price;
        public float Weight { get; set; }
    }

    [Fact]
    public void QuotedValuesKeepTheirCommas()
    {
        // Lower-case headings find the members, both kinds of line end are mixed, and doubled
        // quotes come back as single ones.
        var parts = CSVParser.ReadText<Part>("name,price,weight\r\n\"Horn, \"\"loud\"\" one\",120,1.5\n,7,0", ',', hasHeader: true);

        Assert.Equal([("Horn, 'loud' one", 120, 1.5f), ("", 7, 0f)], parts.Select(part => (part.Name, part.Price, part.Weight)));
        Assert.Equal($"Horn, 'loud' one;120;1.5{Environment.NewLine}", CSVParser.WriteText(";", parts.Take(1)));
    }

    /// <summary>
    /// The first text has a complete line before the short one, and even that is not returned.
    /// </summary>
    [Theory, InlineData("Horn,1,2\nLamp,3"), InlineData("Horn,dear,2"), InlineData("Horn,99999999999,2")]
    public void ABrokenLineGivesNothingAndTheReason(string text)
    {
        var reasons = new List<string>();

        Assert.Empty(CSVParser.ReadText<Part>(text, ',', report: reasons.Add));
        Assert.Single(reasons);
    }
}
