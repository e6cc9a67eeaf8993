using Drayline.Core.Events;
using Drayline.Events;
using Drayline.UI.Dialogs;
using Drayline.UI.Transitions;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Signs the player in and loads what the server knows.</summary>
public sealed class LogoState() : DraylineState("Logo")
{
    /// <summary>The part of the loading bar that belongs to the login.</summary>
    public static IProgress<float>? LogoTaskProgress { get; set; }

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        LogoTaskProgress?.Report(1);
        EventSystem<LanguageSelectEvent>.Subscribe(_ShowLanguages);
        EventSystem<SettingsEvent>.Subscribe(_ShowSettings);
        EventSystem<ToPreviousStateEvent>.Subscribe(_Quit);
        MenuEventHelper.ShowSettingsWindow();
        Managers.Windows.Hide<LoadingWindow>(WindowTransitions.FadeWithoutBlock);
    }

    protected override void _OnExitInternal()
    {
        EventSystem<LanguageSelectEvent>.Unsubscribe(_ShowLanguages);
        EventSystem<SettingsEvent>.Unsubscribe(_ShowSettings);
        EventSystem<ToPreviousStateEvent>.Unsubscribe(_Quit);
        base._OnExitInternal();
    }

    static void _ShowSettings(SettingsEvent _) => Managers.Windows.First<SettingsWindow>();
    static async void _Quit(ToPreviousStateEvent _)
    {
        if (await Managers.Dialogs.ShowCharacterQuestionWindow(new QuitMessage()))
            GameManager.Instance?.QuitGame();
    }


    static void _ShowLanguages(LanguageSelectEvent _) => Managers.Windows.First<LanguageSelectWindow>();
}
