/*
 * Lights as many sections as the difficulty calls for and hands each of them the same pair of
 * colours.
 */
using Velmora.Helpers;

namespace Drayline.UI;

/// <summary>Four sections, one for each difficulty; they light up from the easiest.</summary>
public sealed class DifficultyBar : Component
{
    DifficultyBarSection _easySection = null!, _challengingSection = null!, _hardSection = null!, _extremeSection = null!;

    public void SetDifficulty(Difficulty difficulty)
    {
        var coloured = DifficultyConstants.GetColoredSectionsAmount(difficulty);
        // The order decides which light first: with 2 coloured, easy and challenging are on, hard
        // and extreme off.
        ReadOnlySpan<DifficultyBarSection> sections = [_easySection, _challengingSection, _hardSection, _extremeSection];
        for (var i = 0; i < sections.Length; i++)
        {
            sections[i].IsOn = i < coloured;
            sections[i].SetColors(DifficultyConstants.GetColors(difficulty));
        }
    }
}
