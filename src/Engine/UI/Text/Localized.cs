using Velmora.Engine.Scenes;
using Velmora.Engine.Texts;

namespace Velmora.Engine.UI;

/// <summary>Writes a text of the localization table into the text on its object, and again whenever the texts change.</summary>
public sealed class Localized : Component
{
    readonly Dictionary<string, string> parameters = [];
    string term = "", suffix = "";

    /// <summary>The text was written. A listener may still change it.</summary>
    public event Action<Localized>? Written;

    /// <summary>Empty: the text is left alone.</summary>
    public string Term { get => term; set { term = value ?? ""; Write(); } }

    /// <summary>Follows the translated text.</summary>
    public string Suffix { get => suffix; set { suffix = value ?? ""; Write(); } }

    public TextGraphic? Target => Object.Get<TextGraphic>();

    /// <summary>Fills {name} in the text.</summary>
    public void SetParameter(string name, string value)
    {
        parameters[name] = value;
        Write();
    }

    /// <summary>Fills {0}, {1} and so on.</summary>
    public void SetParameters(params ReadOnlySpan<string> values)
    {
        parameters.Clear();
        for (var i = 0; i < values.Length; i++)
            parameters[$"{i}"] = values[i];
        Write();
    }

    protected internal override void OnEnable()
    {
        Platform.Texts.TextsChanged += Write;
        Write();
    }

    protected internal override void OnDisable() => Platform.Texts.TextsChanged -= Write;

    public void Write()
    {
        // A label of a template that is not shown yet writes when it wakes.
        if (term.Length == 0 || !IsRunning || Target is not { } target)
            return;
        target.Text = Platform.Texts.Translate(term, parameters) + suffix;
        Written?.Invoke(this);
    }
}
