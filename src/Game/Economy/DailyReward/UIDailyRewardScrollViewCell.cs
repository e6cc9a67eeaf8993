/*
 * Lays out one day of the calendar: its card, its number and the road to its neighbours. ResetData
 * sets what depends on the day alone and then subscribes Show to the day's status, so that sizes
 * and colours follow each change.
 */
using Drayline.MVVM.Models;
using Drayline.Rewards;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>A day's card above its stop on the road through the week.</summary>
public sealed class UIDailyRewardScrollViewCell : AbstractScrollViewCell<RewardDay>
{
    const float TodayWidth = 384, TruckWidth = 344, DayWidth = 216;
    const float TodayHeight = 640, DayHeight = 520;

    readonly SerialDisposable _status = new();

    UIDailyRewardPanel _uiDailyRewardPanel = null!;
    Image _lineToPrevious = null!, _lineToNext = null!, _mark = null!;
    Text _cellNumber = null!;

    public RectTransform Card => (RectTransform)_uiDailyRewardPanel.Transform;

    public override void ResetData(RewardDay data)
    {
        base.ResetData(data);
        _lineToPrevious.Object.ActiveSelf = data.Day > 1;
        _lineToNext.Object.ActiveSelf = !data.IsLastDay;
        _cellNumber.Text = $"{data.Day}";
        _uiDailyRewardPanel.Inject(data);
        // Assigning ends the subscription to the previous day, so a reused cell stops following
        // it. It comes last because subscribing runs Show at once, and that needs the day already
        // injected into the panel.
        _status.Disposable = data.Status.Subscribe(Show);
    }

    protected override void OnDestroy() => _status.Dispose();

    void Show(DailyRewardStatus now)
    {
        var isToday = now == DailyRewardStatus.Available;
        var isReached = isToday || now == DailyRewardStatus.Collected;
        ((RectTransform)Transform).Width = isToday ? TodayWidth : Data.Reward is [CollectibleTruck, ..] ? TruckWidth : DayWidth;
        Card.Height = isToday ? TodayHeight : DayHeight;
        _mark.Colour = _lineToPrevious.Colour = RoadColour(isReached);
        // Lit only once this day is collected: today has a lit line behind it and a dark one
        // ahead.
        _lineToNext.Colour = RoadColour(now == DailyRewardStatus.Collected);
        _cellNumber.Colour = Colour.Parse(isReached ? "headlightInk" : "chrome200");
        _uiDailyRewardPanel.Show(now);
    }

    static Colour RoadColour(bool isLit) => Colour.Parse(isLit ? "headlight" : "#39424F");
}
