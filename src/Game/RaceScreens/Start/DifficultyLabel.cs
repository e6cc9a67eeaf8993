/*
 * Writes the difficulty's term and colour to the Text on its own object, which therefore has to
 * carry one.
 */
using Velmora.Engine.UI;
using Velmora.Helpers;

namespace Drayline.UI;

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
