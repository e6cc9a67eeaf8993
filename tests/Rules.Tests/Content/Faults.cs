/*
 * Gathers faults as lines of text instead of throwing, so one run can report many; the Check
 * methods go through Add.
 */
namespace Drayline.Rules.Tests.Content;

/// <summary>What is wrong with the content, one line each: document, row, field and what it should be.</summary>
sealed class Faults
{
    public List<string> Lines { get; } = [];

    public void Add(string document, object row, string field, string what) => Lines.Add($"{document}  {row}  {field}: {what}");

    public void Check(bool isRight, string document, object row, string field, string what)
    {
        if (!isRight)
            Add(document, row, field, what);
    }

    /// <summary>
    /// Case is ignored, and nulls count as equal; a repeated name gives one line, however often it
    /// stands.
    /// </summary>
    public void CheckUnique(string document, string field, IEnumerable<string?> names)
    {
        foreach (var twice in names.GroupBy(name => name?.ToUpperInvariant()).Where(group => group.Count() > 1))
            Add(document, twice.First() ?? "", field, $"stands {twice.Count()} times");
    }

    /// <summary>
    /// Strict: 1, 2, 2 fails on its last pair; fewer than two numbers make no pair and pass.
    /// </summary>
    public void CheckRising(string document, object row, string field, IEnumerable<float> numbers)
    {
        var all = numbers.ToArray();
        Check(all.Zip(all.Skip(1)).All(pair => pair.First < pair.Second), document, row, field, $"{string.Join(", ", all)} must rise");
    }
}
