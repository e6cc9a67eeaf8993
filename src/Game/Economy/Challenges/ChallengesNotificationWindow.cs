using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Profiles;
using Drayline.UI.Transitions;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>A toast that slides in for each challenge that is done, and hides itself after the last. It takes no key.</summary>
public sealed class ChallengesNotificationWindow : Window
{
    /// <summary>Seconds.</summary>
    const float WaitTime = 0.2f, MoveTime = 0.25f, HoldTime = 3;

    const float ShownY = -150;

    readonly Queue<DailyQuestType> _notificationsQueue = [];

    CanvasGroup _canvasGroup = null!;
    RectTransform _content = null!;
    UIButton _button = null!;
    ChallengePanel _panel = null!;

    public override WindowPriority Priority { get; set; } = WindowPriority.Dialogs;
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;

    public bool HasQueued => _notificationsQueue.Count > 0;

    static ReactiveList<DailyQuestType> Announced => PlayerPreferencesSingleton.Instance.ShownChallengeNotifications;

    /// <returns>Whether one of them was neither announced nor waiting.</returns>
    public bool TryEnqueue(IEnumerable<DailyQuestType> types)
    {
        var before = _notificationsQueue.Count;
        foreach (var type in types.Where(type => !Announced.Contains(type) && !_notificationsQueue.Contains(type)))
            _notificationsQueue.Enqueue(type);
        return _notificationsQueue.Count > before;
    }

    /// <summary>The player has seen the list: those that wait need no toast.</summary>
    public void SkipQueue()
    {
        while (_notificationsQueue.TryDequeue(out var type))
            Announce(type);
    }

    public override bool OnBackKey() => false;

    protected override void OnActivate()
    {
        base.OnActivate();
        (_canvasGroup.Alpha, _canvasGroup.BlocksPointer) = (0, false);
        _content.AnchoredPosition = default;
        OnClick(_button, MenuEventHelper.ShowChallenge);
        ProcessNotifications(new CancellationDisposable().AddTo(ActivateDisposables).Token).RunLogged();
    }

    async Task ProcessNotifications(CancellationToken token)
    {
        // The window must be up before it can hide itself.
        await Platform.Loop.NextFrame();
        while (!token.IsCancellationRequested && _notificationsQueue.TryDequeue(out var type))
        {
            // Midnight may have brought other challenges since.
            if (Managers.Profiles.Current?.DailyQuests.Find(quest => quest.Type == type) is not { Completed: true } done)
                continue;
            Announce(type);
            if (done.Rewarded)
                continue;
            _panel.NotificationSetup(done);
            await AnimateAsync(1, ShownY, SoundsEnum.ChallengeShow, token);
            await Platform.Loop.Delay(HoldTime, Platform.Clock.RealTime, token);
            await AnimateAsync(0, 0, SoundsEnum.ChallengeHide, token);
        }
        if (!token.IsCancellationRequested)
            _manager.Hide(this, WindowTransitions.InstantNoFadeWithoutBlock);
    }

    /// <summary>On its way the toast passes the top bar, whose clicks it must not take.</summary>
    async Task AnimateAsync(float alpha, float y, SoundsEnum sound, CancellationToken token)
    {
        _canvasGroup.BlocksPointer = false;
        UISounds.Play(sound);
        var movement = new Sequence().Wait(WaitTime).Append(_canvasGroup.FadeTo(alpha, MoveTime))
            .Join(_content.SlideTo(new(0, y), MoveTime)).Of(this).InRealTime();
        using var stop = token.Register(() =>
        {
            movement.Kill();
            UISounds.Stop(sound);
        });
        await movement.Wait(token);
        token.ThrowIfCancellationRequested();
        _canvasGroup.BlocksPointer = alpha > 0;
    }

    static void Announce(DailyQuestType type)
    {
        if (!Announced.Contains(type))
            Announced.Add(type);
    }
}
