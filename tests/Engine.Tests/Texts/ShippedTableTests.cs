/*
 * Requires strictly rising terms in the shipped CSV, compared by ordinal value, so comparing
 * neighbours finds a repeated term as well as a misplaced one.
 */
using Velmora.Utils;

namespace Drayline.Engine.Tests.Texts;

public sealed class ShippedTableTests
{
    [Fact]
    public void EachTermStandsOnceAndInOrder()
    {
        var terms = File.ReadLines(Path.Combine(ContentFolder.Path, "texts", "localization.csv")).Skip(1).Select(line => line.Split(',')[0]).ToList();

        foreach (var (term, next) in terms.Zip(terms.Skip(1)))
            Assert.True(string.CompareOrdinal(term, next) < 0, $"\"{next}\" stands after \"{term}\". Run scripts/texts sort.");
    }
}
