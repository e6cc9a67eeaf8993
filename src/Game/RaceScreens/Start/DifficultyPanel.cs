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
