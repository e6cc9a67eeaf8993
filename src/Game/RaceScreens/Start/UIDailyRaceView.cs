using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI;

public enum DailyRaceStatus
{
    /// <summary>A later day of the round.</summary>
    NextUnavailable,

    /// <summary>Today.</summary>
    NextAvailable,
    Completed,
}

/// <summary>Shows it.</summary>
public sealed class UIDailyRaceView : Component
{
    const float CompletedAlpha = 0.25f;

    Image _picture = null!;
    Text _day = null!, _amount = null!;
    SceneObject _selectionOutline = null!;

    public void Show(DailyRaceInfo day)
    {
        _day.Text = day.Status == DailyRaceStatus.NextAvailable
            ? Translation.Text("Labels/Today")
            : Translation.Text("Labels/Day", [$"{day.Number}"]);
        var reward = day.Reward;
        var (picture, text) = reward switch
        {
            { Trucks.Count: > 0 } => ("calendar_truck", ""),
            { Silver: > 0 } => ("cash_2", TextMeshStyles.CashStyle(reward.Silver)),
            { Gold: > 0 } => ("gold_2", TextMeshStyles.GoldStyle(reward.Gold)),
            _ => ($"slot_{DailyRaceInfo.RarityOf(reward) ?? CarItemRarityEnum.Uncommon}_full".ToLowerInvariant(), DailyRaceInfo.NameOfPart(reward)),
        };
        _picture.Sprite = Platform.Ui.FindSprite(picture);
        _amount.Text = text;
        _selectionOutline.ActiveSelf = day.Status == DailyRaceStatus.NextAvailable;
        Get<CanvasGroup>()!.Alpha = day.Status == DailyRaceStatus.Completed ? CompletedAlpha : 1;
    }
}
