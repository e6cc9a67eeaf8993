using Velmora.Engine.Maths;
using Velmora.Engine.UI;
using Velmora.Helpers;

namespace Drayline.UI;

/// <summary>How hard a race is for the selected truck: word, bar and line.</summary>
public sealed class DifficultyPanel : Component
{
    DifficultyLabel _label = null!;
    DifficultyBar? _bar;
    Image? _line;

    public void SetDifficulty(Difficulty difficulty)
    {
        _label.SetDifficulty(difficulty);
        _bar?.SetDifficulty(difficulty);
        if (_line is not null)
            _line.Colour = DifficultyConstants.GetColor(difficulty);
    }
}

/// <summary>The word alone, in its colour.</summary>
public sealed class DifficultyLabel : Component
{
    public void SetDifficulty(Difficulty difficulty)
    {
        var field = Get<Text>()!;
        field.Term = DifficultyConstants.GetTerm(difficulty);
        field.Colour = DifficultyConstants.GetColor(difficulty);
    }
}

/// <summary>Four sections, one for each difficulty; they light up from the easiest.</summary>
public sealed class DifficultyBar : Component
{
    DifficultyBarSection _easySection = null!, _challengingSection = null!, _hardSection = null!, _extremeSection = null!;

    public void SetDifficulty(Difficulty difficulty)
    {
        var coloured = DifficultyConstants.GetColoredSectionsAmount(difficulty);
        ReadOnlySpan<DifficultyBarSection> sections = [_easySection, _challengingSection, _hardSection, _extremeSection];
        for (var i = 0; i < sections.Length; i++)
        {
            sections[i].IsOn = i < coloured;
            sections[i].SetColors(DifficultyConstants.GetColors(difficulty));
        }
    }
}

public sealed class DifficultyBarSection : Component
{
    /// <summary>On the dark panels a white section would look lit, so the ones that are off are seen faintly.</summary>
    const float OffAlpha = 0.16f;

    public static readonly (Colour Border, Colour Inner) DisabledColor = (Colour.Parse("#E2E2E2"), Colour.White);

    Image border = null!, inner = null!;
    readonly Value<bool> isOn = new(false);
    readonly Value<(Colour Border, Colour Inner)> colors = new();

    public bool IsOn { get => isOn.Value; set => isOn.Value = value; }

    public void SetColors((Colour Border, Colour Inner) pair) => colors.Value = pair;

    protected override void OnStart() => isOn.CombineLatest(colors, static (isOn, colours) => (isOn, colours)).Subscribe(state =>
    {
        var (outer, middle) = state.isOn ? state.colours : DisabledColor;
        var alpha = state.isOn ? 1 : OffAlpha;
        (border.Colour, inner.Colour) = (outer.WithAlpha(alpha), middle.WithAlpha(alpha));
    });
}
