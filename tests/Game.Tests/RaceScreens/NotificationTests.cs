/*
 * Checks how long a notification stays and how it flashes, on a line built from a small template.
 * The constructor builds the line once the stage has its windows, and the tests then set texts and
 * run the game.
 */
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.RaceScreens;

public sealed class NotificationTests : IDisposable
{
    const string Template = """
        <UINotification timeoutInSeconds="1" flashingTimeInMilliseconds="200">
          <Text id="_notificationText"/>
          <Panel id="_hintPlate" with="CanvasGroup"><Text id="_hintText"/></Panel>
        </UINotification>
        """;

    readonly Stage stage = new Stage().WithWindows();
    readonly UINotification line;

    public NotificationTests() => line = stage.Build(Template).Get<UINotification>()!;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Looks among inactive objects too, because the plate has to be found after it was hidden.
    /// </summary>
    CanvasGroup Plate => line.Object.GetBelow<CanvasGroup>(alsoInactive: true)!;

    [Theory]
    [InlineData(null, 1)]
    [InlineData(0.5f, 0.5)]
    public void ATextGoesAfterItsTimeAlsoInAPause(float? timeout, double seconds)
    {
        Platform.Clock.TimeScale = 0;

        // A null timeout falls back to the template's 1 s. With 0.5 the plate must still stand at
        // 0.4 s and be gone at 0.6 s, though the clock's scale is 0.
        line.Set("Ready", UINotification.Type.Hint, UINotification.Style.Neutral, timeout);

        stage.Game.Run(seconds - 0.1);
        Assert.True(Plate.Object.ActiveSelf);
        stage.Game.Run(0.2);
        Assert.False(Plate.Object.ActiveSelf);
    }

    [Fact]
    public void AnUrgentTextFlashesUntilAnotherKindComes()
    {
        line.Set("Late", UINotification.Type.Urgent, UINotification.Style.Negative);
        stage.Game.Run(3);
        var alpha = Plate.Alpha;
        line.Set("Too late", UINotification.Type.Urgent, UINotification.Style.Negative);
        // One frame after the second urgent text the alpha may differ by 0.1 at most, so the
        // flashing goes on instead of starting anew.
        stage.Game.Frame();
        Assert.InRange(alpha, 0.4f, 0.6f);
        Assert.Equal(alpha, Plate.Alpha, 0.1f);

        line.Set("Ready", UINotification.Type.Hint, UINotification.Style.Neutral);
        stage.Game.Run(0.2);

        Assert.Equal(1, Plate.Alpha);
    }
}
