namespace Drayline.MVVM.Models;

/// <summary>A few days in which the packs wear a mark, and a pop-up greets the player once a day.</summary>
public interface ISaleModel
{
    ReadOnlyReactiveProperty<EventState> State { get; }

    /// <summary>Below zero once the moment has passed.</summary>
    ReadOnlyReactiveProperty<TimeSpan> StartAfter { get; }

    ReadOnlyReactiveProperty<TimeSpan> FinishAfter { get; }
    bool NeedToShowPopUp { get; }

    IDisposable SetupData();

    /// <summary>Other dates, in Unix seconds, until the next login.</summary>
    void SetupPeriod(long startTimeStamp, long finishTimeStamp);

    void PopUpShown();
}
