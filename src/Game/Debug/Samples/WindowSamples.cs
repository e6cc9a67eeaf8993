using Drayline.MVVM.Models;

namespace Drayline.Debugging;

/// <summary>
/// How the sample player gets to the windows of one feature. <see cref="SampleWindows"/> finds every class that derives from this one.
/// </summary>
abstract class WindowSamples
{
    /// <summary>By the name of the window; each begins on the home screen.</summary>
    public abstract Dictionary<string, Func<Task>> Ways { get; }

    protected static CarModel Truck => Managers.Player.SelectedCarModel.Value!;

    protected static Func<Task> Do(Action open) => () =>
    {
        open();
        return Task.CompletedTask;
    };

    /// <summary>Nobody waits for the answer.</summary>
    protected static Func<Task> Ask(Func<Task> question) => Do(() => question().RunLogged());

    /// <summary>Goes to another window first.</summary>
    protected static async Task Then(string before, Action open)
    {
        await SampleWindows.Reach(before);
        await Platform.Loop.Delay(2, Platform.Clock.RealTime);
        open();
    }
}
