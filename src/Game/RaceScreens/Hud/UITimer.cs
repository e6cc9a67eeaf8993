using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Writes the stopwatch of the race into the text on its object. Nothing in the game uses it today.</summary>
[Needs(typeof(Text))]
public sealed class UITimer : Component
{
    const string TIMER_FORMAT = "##0.00#";

    protected override void OnUpdate()
    {
        if (RaceSceneController.Instance is { } race)
            Get<Text>()!.Text = race.Timer.TimeMs.ToString(TIMER_FORMAT, Languages.Numbers);
    }
}
