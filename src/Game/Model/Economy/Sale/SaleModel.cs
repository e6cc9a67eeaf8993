namespace Drayline.MVVM.Models;

public sealed class SaleModel : ISaleModel
{
    /// <summary>In a link it lets the pop-up come again today.</summary>
    public const string LinkWord = "black_friday";

    static readonly DateTimeOffset StartTime = new(2021, 11, 26, 8, 0, 0, TimeSpan.Zero), FinishTime = new(2021, 11, 29, 8, 0, 0, TimeSpan.Zero);

    readonly IPlayerModelService player;
    readonly Value<TimeSpan> startAfter = new(TimeSpan.Zero), finishAfter = new(TimeSpan.Zero);
    readonly Value<EventState> state = new(EventState.Completed);
    readonly CompositeDisposable period = [];

    public SaleModel(IPlayerModelService player) => this.player = player;

    public ReadOnlyReactiveProperty<EventState> State => state;
    public ReadOnlyReactiveProperty<TimeSpan> StartAfter => startAfter;
    public ReadOnlyReactiveProperty<TimeSpan> FinishAfter => finishAfter;

    public bool NeedToShowPopUp => state.Value != EventState.Completed && player.IsTutorialFinished.CurrentValue && LastShown.Value.Date < Today;

    static Value<DateTime> LastShown => PlayerPreferencesSingleton.Instance.LastSalePopUpShowing;
    static DateTime Today => Platform.Clock.Now.Date;

    public static void ResetPopUpShownStatic() => LastShown.Value = DateTime.MinValue;

    public void PopUpShown() => LastShown.Value = Today;

    public IDisposable SetupData()
    {
        SetupPeriod(StartTime.ToUnixTimeSeconds(), FinishTime.ToUnixTimeSeconds());
        return Disposable.Create(period.Clear);
    }

    public void SetupPeriod(long startTimeStamp, long finishTimeStamp)
    {
        period.Clear();
        var length = TimeSpan.FromSeconds(finishTimeStamp - startTimeStamp);
        Services.ClientServerTimer.GetReactiveDelta(startTimeStamp).AddTo(period).Subscribe(left =>
        {
            (startAfter.Value, finishAfter.Value) = (left, left + length);
            state.Value = left + length <= TimeSpan.Zero ? EventState.Completed : left <= TimeSpan.Zero ? EventState.Active : EventState.Coming;
        }).AddTo(period);
    }
}
