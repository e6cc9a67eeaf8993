namespace Drayline.UI.Transitions;

static class NextFrame
{
    /// <summary>A window that is gone by then, or was called back, is left alone.</summary>
    public static async void IfStillLeaving(Window window, Action otherwise, Action hide)
    {
        var leaving = window.Leaving;
        await Platform.Loop.NextFrame();
        (window.Alive() && window.Leaving == leaving ? hide : otherwise)();
    }
}
