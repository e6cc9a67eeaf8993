using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A time that runs out. Whoever counts it calls <see cref="Set"/>; without any time left the text is empty.</summary>
public sealed class UITimerValue : Component
{
    public enum TimerStyle
    {
        /// <summary>2h 05m 10s.</summary>
        Localized,

        /// <summary>02:05:10.</summary>
        UnlocalizedOrange,
        Unlocalized,

        /// <summary>As the first, on a line of its own.</summary>
        SeparateLineTimer,

        /// <summary>2d 14h: only the two largest units, where there is little room.</summary>
        Short,
    }

    Text? _timerField;

    public TimerStyle Style { get; set; }

    // Terms of what stands before and behind the time.
    public string Prefix { get; set; } = "";
    public string Postfix { get; set; } = "";

    public Text TimerField => _timerField ??= Get<Text>() ?? throw new InvalidOperationException("A UITimerValue needs a Text on its object.");

    public void Set(TimeSpan time)
    {
        if (time <= TimeSpan.Zero)
        {
            Clear();
            return;
        }
        var text = Style switch
        {
            TimerStyle.UnlocalizedOrange => $"<b><color=orange>{TextFormatHelper.GetTimeHhMmSsWithColons(time)}</color></b>",
            TimerStyle.Unlocalized => $"<b>{TextFormatHelper.GetTimeHhMmSsWithColons(time)}</b>",
            TimerStyle.Short => string.Join(' ', TextFormatHelper.GetTimeDdHhMmSs(time).Split(' ').Take(2)),
            TimerStyle.SeparateLineTimer => $"\n{TextFormatHelper.GetTimeDdHhMmSs(time)}\n",
            _ => TextFormatHelper.GetTimeDdHhMmSs(time),
        };
        TimerField.Text = $"{Word(Prefix)} {text} {Word(Postfix)}".Trim();
    }

    /// <summary>Counts down to an event's start, and then to its end.</summary>
    public IDisposable FollowEvent(Observable<bool> isComing, Observable<TimeSpan> startAfter, Observable<TimeSpan> finishAfter) =>
        isComing.Select(coming =>
        {
            Prefix = coming ? "Windows/Halloween2020Popup/StartsIn" : "Windows/Halloween2020Popup/EndsIn";
            return coming ? startAfter : finishAfter;
        }).Switch().Subscribe(Set);

    public void SetSeconds(int seconds) => Set(TimeSpan.FromSeconds(seconds));
    public void Clear() => TimerField.Text = "";

    protected override void OnDisable() => Clear();

    static string Word(string term) => Translation.TextOrNone(term) ?? "";
}
