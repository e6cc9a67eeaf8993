using Drayline.UI.Transitions;

namespace Drayline.UI;

/// <summary>Shows windows one after the other; the last one stays.</summary>
public sealed class WindowsSequence(params Window[] windows)
{
    readonly IWindowManager _manager = Managers.Windows;

    /// <param name="skipCount">So many windows from the start are left out.</param>
    public async Task Start(WindowPriority priority, int skipCount = 0)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(skipCount, windows.Length);
        for (var i = skipCount; i < windows.Length; i++)
        {
            var window = windows[i];
            // The game has gone elsewhere meanwhile, and has taken the windows with it.
            if (!window.Alive())
                return;
            var skipping = (window as SkippableCharacterWindow)?.CancellationTokenSource.Token ?? CancellationToken.None;
            await _manager.ShowAsync(window, WindowTransitionsAsync.BasicWithoutBlock, priority, skipping);
            if (i < windows.Length - 1 && window.IsShowing)
                _manager.Hide(window);
        }
    }
}
