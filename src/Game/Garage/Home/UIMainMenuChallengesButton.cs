using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Tells how many of the day's challenges are done.</summary>
public sealed class UIMainMenuChallengesButton : UIButtonWithNotifications
{
    Text _challengesProgressLabel = null!;

    public void SetNotificationProgress(int current, int max) =>
        _challengesProgressLabel.Text = Translation.Text("Labels/DoneOf", $"{current}/{max}");
}
