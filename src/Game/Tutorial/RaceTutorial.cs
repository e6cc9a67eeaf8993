using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.UI;
using Drayline.UI.Dialogs;

namespace Drayline.Core;

/// <summary>The tutorial as the race sees it.</summary>
public sealed class RaceTutorial : IRaceTutorial
{
    /// <summary>Id of the profile whose player has read about the data last.</summary>
    string? _consentOf;

    public bool IsFinished => Managers.Tutorial.IsFinished.CurrentValue;
    public bool IsTutorialWindowShowing => Managers.Tutorial.IsTutorialWindowShowing;
    public bool IsStepActive(TutorialGlobalStepsEnum step) => Managers.Tutorial.IsStepActive(step);
    public bool IsStepCompleted(TutorialGlobalStepsEnum step) => Managers.Tutorial.IsStepCompleted(step);

    public Task ShowGearUp() => Point(_Window.GearUpButton, "Windows/Tutorial/Initial/GearUp/Message", MessageAlign.TopLeft);

    public Task ShowNitrous() =>
        Point(_Window.NitrousButton, "Windows/Tutorial/RaceCareerWithNitrous/InRace/Message", MessageAlign.Right);

    public Task ShowGearUpLongPress() => TutorialManager.ShowCharacterWindow(
        new Message { Term = "Windows/Character/Tutorial/GearUpLongPress/Message", Character = Characters.Type.Durir }, pauseRace: true);

    /// <summary>Read once, it does not come again when the race is driven again; another career asks anew.</summary>
    public async Task ShowGDPR()
    {
        var player = Managers.Profiles.Current?.ID ?? "";
        if (_consentOf == player)
            return;
        await TutorialManager.ShowGDPR();
        _consentOf = player;
    }

    static GameWindow _Window => Managers.Windows.GetWindow<GameWindow>();

    static Task Point(UIButton button, string term, MessageAlign align) => Managers.Tutorial.ShowTutorialWindow(button, new TutorialHint
    {
        MessageTerm = term,
        MessageAlign = align,
        CharacterType = Characters.Type.Durir,
        PauseRace = true,
    });
}
