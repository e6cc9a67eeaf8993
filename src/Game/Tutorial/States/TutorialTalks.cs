using Drayline.UI;

namespace Drayline.Core.States;

static class TutorialTalks
{
    /// <summary>Plays a talk of the configuration; then, if the lesson still runs, only the hand shows the way on.</summary>
    public static async Task TalkAndPointAt(this DraylineState lesson, string talk, UIButton button)
    {
        if (ConfigManager.Config.GetDialog(talk) is { } dialog)
            await Managers.Dialogs.ShowDialogWindow(dialog);
        if (lesson.IsCurrent)
            await Managers.Tutorial.ShowTutorialWindow(button, new TutorialHint());
    }
}
