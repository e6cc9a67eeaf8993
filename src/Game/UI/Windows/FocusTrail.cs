using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// Remembers which control the keys had chosen on each screen that the player went on from, and gives it back on the way back. A screen
/// that is opened anew begins anew.
/// </summary>
public sealed class FocusTrail
{
    readonly List<(Window Window, Control? Control)> _steps = [];

    /// <summary>Once a frame.</summary>
    /// <param name="top">The window that the player sees above all others.</param>
    public void Follow(Window? top)
    {
        _steps.RemoveAll(static step => !step.Window.Alive());
        // Covers, hints, toasts and flying coins come and go on every way.
        if (!top.Alive() || top is Windows.HintWindow or Windows.ChallengesNotificationWindow or FloatingCollectibleWindow
            || top.Priority is WindowPriority.Loading or WindowPriority.Blocker or WindowPriority.Tutorial)
            return;
        var focus = Platform.Ui.Focus;
        if (_steps.Count == 0 || _steps[^1].Window != top)
        {
            var back = StepOf(top);
            if (back >= 0 && HasComeAnew(back))
            {
                _steps.RemoveAt(back);
                back = -1;
            }
            if (back < 0)
            {
                _steps.Add((top, null));
            }
            else
            {
                _steps.RemoveRange(back + 1, _steps.Count - back - 1);
                if (_steps[back].Control is { IsRunning: true } last)
                    focus.Current = last;
            }
        }
        if (focus.Current is { } control and not InputField && control != _steps[^1].Control && IsPartOf(control, top))
            _steps[^1] = (top, control);
    }

    int StepOf(Window window) => _steps.FindIndex(step => step.Window == window);

    /// <summary>Nothing leads back from a screen to what lies above it, such as a prize: that was shown before, and now once more.</summary>
    bool HasComeAnew(int step)
    {
        var layer = _steps[step].Window.Priority;
        return _steps.FindIndex(step, later => later.Window.Priority < layer) >= 0;
    }

    /// <summary>The top bar and the map belong to every window that shows them.</summary>
    static bool IsPartOf(Control control, Window top) =>
        control.Object.GetAbove<Window>() is not { } window || window == top || window.Priority == WindowPriority.TopPanel;
}
