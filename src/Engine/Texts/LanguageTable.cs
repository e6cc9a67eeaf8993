/*
 * Parses the whole document once, in the constructor, and answers lookups from memory afterwards.
 * The iterator splits the text into rows as the constructor asks for them: the first row fixes the
 * languages and their order, and each later row is checked against their number before it is
 * stored. A lookup relies on that check, since it pairs texts and languages by index.
 */
using System.Text;

namespace Velmora.Engine.Texts;

/// <summary>Terms with one text a language, read from a comma-separated document whose first line names the languages.</summary>
public sealed class LanguageTable
{
    readonly Dictionary<string, string[]> texts = [];

    public IReadOnlyList<string> Languages { get; }
    public IReadOnlyCollection<string> Terms => texts.Keys;

    /// <summary>Shows a warning in place of a text that a language lacks, so that translators find it.</summary>
    public bool WarnsOfMissingTexts { get; init; }

    /// <exception cref="FormatException">Tells the line and what was expected.</exception>
    public LanguageTable(string document)
    {
        var rows = Rows(document).GetEnumerator();
        if (!rows.MoveNext() || rows.Current.Cells.Count < 2)
            throw new FormatException("Line 1: expected the heading of the terms and at least one language");
        Languages = [.. rows.Current.Cells.Skip(1).Select(name => name.Trim())];
        while (rows.MoveNext())
        {
            var (line, cells) = rows.Current;
            // A blank line arrives as one empty cell and is skipped before the count is checked.
            if (cells is [""])
                continue;
            if (cells.Count != Languages.Count + 1)
                throw new FormatException(
                    $"Line {line}: expected a term and {Languages.Count} texts, but \"{cells[0]}\" has {cells.Count - 1}");
            // A term that occurs twice keeps the texts of its last row.
            texts[cells[0]] = [.. cells.Skip(1)];
        }
    }

    public bool Has(string term) => texts.ContainsKey(term);

    /// <summary>Null when the term is not in this table.</summary>
    public string? Find(string term, string language)
    {
        if (!texts.TryGetValue(term, out var row))
            return null;
        for (var i = 0; i < row.Length; i++)
            if (Languages[i] == language && row[i].Length > 0)
                return row[i];
        // Reached for an empty text and for a language the table does not name. With the texts ""
        // and "Hallo", the first language gets "Hallo", or the warning if that is on.
        return WarnsOfMissingTexts ? $"[no {language} text: {term}]" : Array.Find(row, static text => text.Length > 0) ?? "";
    }

    /// <summary>Cells in quotation marks may hold commas, line ends and doubled quotation marks.</summary>
    static IEnumerable<(int Line, List<string> Cells)> Rows(string document)
    {
        var (line, firstLine) = (1, 1);
        var cell = new StringBuilder();
        List<string> cells = [];
        // Set only by a quotation mark that begins a cell; one further in, as in 5"x, is kept as
        // text.
        var isQuoted = false;
        for (var i = 0; i < document.Length; i++)
        {
            var letter = document[i];
            if (letter == '\n')
                line++;
            if (isQuoted)
            {
                // The increment skips the second mark of a pair, so "a""b" in quotation marks
                // yields a"b.
                if (letter != '"')
                    cell.Append(letter);
                else if (i + 1 < document.Length && document[i + 1] == '"')
                    cell.Append(document[i++]);
                else
                    isQuoted = false;
            }
            else if (letter == '"' && cell.Length == 0)
                isQuoted = true;
            else if (letter == ',')
                EndCell();
            else if (letter == '\n')
            {
                EndCell();
                // The caller keeps this list, so the next row gets a new one. The line was counted
                // above, so it already names the next row.
                yield return (firstLine, cells);
                (cells, firstLine) = ([], line);
            }
            else if (letter is not ('\r' or '\uFEFF'))
                cell.Append(letter);
        }
        if (isQuoted)
            throw new FormatException($"Line {firstLine}: a quotation mark is not closed");
        // After a final line end nothing is left; without one, the last row is still handed out
        // below.
        if (cell.Length == 0 && cells.Count == 0)
            yield break;
        EndCell();
        yield return (firstLine, cells);

        void EndCell()
        {
            cells.Add(cell.ToString());
            cell.Clear();
        }
    }
}
