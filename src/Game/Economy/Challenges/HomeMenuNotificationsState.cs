using Drayline.Core.Events;
using Drayline.Events;
using Drayline.Profiles;
using Drayline.UI.Transitions;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>While the home screen is shown, tells of each challenge that is done.</summary>
public sealed class HomeMenuNotificationsState() : DraylineState("HomeMenuNotificationsState")
{
    static ChallengesNotificationWindow? Toast => Managers.Windows.FindWindow<ChallengesNotificationWindow>();

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Managers.Profiles.ProfileChanged += OnProfileChanged;
        EventSystem<ShowChallengeEvent>.Subscribe(OnShowChallengeEvent);
        if (Managers.Profiles.Current is { } profile)
            OnProfileChanged(profile);
    }

    protected override void _OnExitInternal()
    {
        Managers.Profiles.ProfileChanged -= OnProfileChanged;
        EventSystem<ShowChallengeEvent>.Unsubscribe(OnShowChallengeEvent);
        if (Toast is { IsShowing: true } toast)
            Managers.Windows.Hide(toast, WindowTransitions.InstantNoFadeWithoutBlock);
        base._OnExitInternal();
    }

    static void OnProfileChanged(Profile profile)
    {
        // A click on the toast would lead out of a lesson.
        if (!Managers.Tutorial.IsFinished.CurrentValue)
            return;
        var toast = Managers.Windows.GetWindow<ChallengesNotificationWindow>();
        toast.TryEnqueue(profile.DailyQuests.Where(static quest => quest.Completed).Select(static quest => quest.Type));

        // Those that waited when the player last left the home screen count too.
        if (toast is { HasQueued: true, IsShowing: false })
            Managers.Windows.Show(toast, WindowTransitions.InstantNoFadeWithoutBlock);
    }

    static void OnShowChallengeEvent(ShowChallengeEvent _) => Toast?.SkipQueue();
}
