/*
 * Shows a small text with the frame rate, renewed about every half second. Setting IsShown builds
 * or removes its canvas, and the existence of screen is the state itself. While shown, Count runs
 * in the loop's update phase and sums up drawn frames until UpdateTime is reached.
 */
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Velmora.Engine.Debugging;

/// <summary>Pictures a second and the longest wait for one, in the upper right corner.</summary>
sealed class FrameRateDisplay
{
    const float UpdateTime = 0.5f;

    SceneObject? screen;
    Text? text;
    IDisposable? turn;
    int frames;
    float time, longest;

    public bool IsShown
    {
        get => screen != null;
        set
        {
            if (value == IsShown)
                return;
            if (value)
                Show();
            else
                Hide();
        }
    }

    void Show()
    {
        screen = new SceneObject("FrameRate", transform: new RectTransform()) { IsKept = true };
        screen.Add<Canvas>().SortOrder = 29001;
        text = ConsolePanel.Make<Text>("text", screen.Transform);
        (text.Style, text.Wraps, text.CatchesPointer) = ("small", false, false);
        (text.RectTransform.Right, text.RectTransform.Top) = (16, 8);
        var rate = new TrueFramerateValueProvider(Platform.Clock);
        turn = Platform.Loop.Add(Phase.Update, () => Count(rate));
    }

    void Hide()
    {
        turn?.Dispose();
        screen?.Destroy();
        screen = null;
    }

    void Count(TrueFramerateValueProvider rate)
    {
        // Needed in undrawn frames too, as it adds their time to the next picture's. Value is 0
        // until a first picture is measured, and the division below must not see that.
        rate.Refresh();
        if (!Platform.Clock.IsFrameDrawn || rate.Value == 0)
            return;
        var deltaTime = 1 / rate.Value;
        frames++;
        time += deltaTime;
        longest = Math.Max(longest, deltaTime);
        if (time < UpdateTime)
            return;
        // 30 pictures in 0.5 seconds, the slowest after 0.02, give "60 fps, longest 20 ms".
        text!.Text = $"{frames / time:0} fps, longest {longest * 1000:0} ms";
        (frames, time, longest) = (0, 0, 0);
    }
}
