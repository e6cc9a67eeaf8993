using Drayline.Config;

namespace Drayline.UI.Dialogs;

/// <summary>What one of the characters says, and what the player can answer.</summary>
public class Message
{
    /// <summary>Term of the title; empty for none.</summary>
    public string Header { get; set; } = "";

    /// <summary>Term of the text.</summary>
    public string Term { get; set; } = "";

    /// <summary>What {0}, {1} ... in the text stand for.</summary>
    public List<string> TextParamsNumbered { get; set; } = [];

    /// <summary>What named parameters stand for.</summary>
    public Dictionary<string, string> TextParamsNamed { get; set; } = [];

    /// <summary>The same, with terms that are translated first.</summary>
    public Dictionary<string, string> TermParamsNamed { get; set; } = [];

    // The words on the buttons, not their terms.
    public string AnswerPositive { get; set; } = Translation.Text("Buttons/Yes");
    public string AnswerNegative { get; set; } = Translation.Text("Buttons/No");

    public Characters.Type Character { get; set; }

    /// <summary>All parameters, translated anew at each reading. A name that stands twice is an error.</summary>
    public IReadOnlyDictionary<string, string> Params =>
        TextParamsNumbered.Select(static (text, place) => KeyValuePair.Create(place.ToString(), text))
            .Concat(TextParamsNamed)
            .Concat(TermParamsNamed.Select(static term => KeyValuePair.Create(term.Key, Translation.Text(term.Value))))
            .ToDictionary();
}
