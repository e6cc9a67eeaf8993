/*
 * Times a sale by the server's clock and says when its daily pop-up is due. SetupData starts the
 * countdown with the built-in dates, and SetupPeriod can replace them while it runs. Each tick
 * writes both times and the state, which begins as Completed so that no pop-up is due before.
 */
namespace Drayline.MVVM.Models;

public sealed class SaleModel : ISaleModel
{
    /// <summary>In a link it lets the pop-up come again today.</summary>
    public const string LinkWord = "black_friday";

    static readonly DateTimeOffset _startTime = new(2021, 11, 26, 8, 0, 0, TimeSpan.Zero), _finishTime = new(2021, 11, 29, 8, 0, 0, TimeSpan.Zero);

    readonly IPlayerModelService _player;
    readonly Value<TimeSpan> _startAfter = new(TimeSpan.Zero), _finishAfter = new(TimeSpan.Zero);
    readonly Value<EventState> _state = new(EventState.Completed);
    readonly CompositeDisposable _period = [];

    public SaleModel(IPlayerModelService player) => this._player = player;

    public ReadOnlyReactiveProperty<EventState> State => _state;
    public ReadOnlyReactiveProperty<TimeSpan> StartAfter => _startAfter;
    public ReadOnlyReactiveProperty<TimeSpan> FinishAfter => _finishAfter;

    /// <summary>
    /// Coming passes too, so the pop-up can greet the player before the sale starts.
    /// </summary>
    public bool NeedToShowPopUp => _state.Value != EventState.Completed && _player.IsTutorialFinished.CurrentValue && LastShown.Value.Date < Today;

    static Value<DateTime> LastShown => PlayerPreferencesSingleton.Instance.LastSalePopUpShowing;
    static DateTime Today => Platform.Clock.Now.Date;

    public static void ResetPopUpShownStatic() => LastShown.Value = DateTime.MinValue;

    public void PopUpShown() => LastShown.Value = Today;

    public IDisposable SetupData()
    {
        SetupPeriod(_startTime.ToUnixTimeSeconds(), _finishTime.ToUnixTimeSeconds());
        // Clear leaves the composite usable; once disposed, it would dispose the countdown of a
        // later SetupData as soon as it was added.
        return Disposable.Create(_period.Clear);
    }

    public void SetupPeriod(long startTimeStamp, long finishTimeStamp)
    {
        _period.Clear();
        var length = TimeSpan.FromSeconds(finishTimeStamp - startTimeStamp);
        Services.ClientServerTimer.GetReactiveDelta(startTimeStamp).AddTo(_period).Subscribe(left =>
        {
            (_startAfter.Value, _finishAfter.Value) = (left, left + length);
            // With a length of 3 days and left at -1 day, 2 days remain and the sale is Active.
            _state.Value = left + length <= TimeSpan.Zero ? EventState.Completed : left <= TimeSpan.Zero ? EventState.Active : EventState.Coming;
        }).AddTo(_period);
    }
}
