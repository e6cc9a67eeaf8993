using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>Goes to what is new on the race map, place by place. A press shows the rest at once.</summary>
public sealed class RaceMapTour(RaceSelectionWindow window)
{
    /// <summary>Seconds that a new mark has for itself.</summary>
    const double RevealTime = 1.5;

    readonly List<(RaceSelectionMark Mark, Action Reveal)> _places = [];

    public bool IsNeeded => _places.Count > 0;

    public void Add(RaceSelectionMark mark, Action reveal) => _places.Add((mark, reveal));

    public async Task Run(CancellationToken token)
    {
        var hurry = new TaskCompletionSource();
        using var presses = InputManager.SkipPressed.Subscribe(_ => hurry.TrySetResult());
        using var blocker = GlobalWindowBlockerDisposable.SetBlock();
        foreach (var (mark, reveal) in _places)
        {
            if (!hurry.Task.IsCompleted)
                await Task.WhenAny(hurry.Task, window.FocusPointAsync(mark.Transform.Position, ScrollSnapFocusType.Lerp));
            token.ThrowIfCancellationRequested();
            reveal();
            await Task.WhenAny(hurry.Task, Platform.Loop.Delay(RevealTime, token: token).AsTask());
            token.ThrowIfCancellationRequested();
        }
    }
}
