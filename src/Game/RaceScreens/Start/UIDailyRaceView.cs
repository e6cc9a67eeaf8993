/*
 * Fills the tile of one day from its DailyRaceInfo. Show writes each switch both ways, on and off,
 * so a tile can be given another day and nothing of the former one stays visible.
 */
using Drayline.Rewards;
using Velmora.Engine.UI;

namespace Drayline.UI;

public enum DailyRaceStatus
{
    /// <summary>A later day of the round.</summary>
    NextUnavailable,

    /// <summary>Today.</summary>
    NextAvailable,
    /// <summary>
    /// Show draws such a day faded.
    /// </summary>
    Completed,
}

/// <summary>A day of the daily race's round with its prize.</summary>
public sealed class UIDailyRaceView : Component
{
    const float CompletedAlpha = 0.25f;

    UICollectible _picture = null!;
    UIRewardParticles _particles = null!;
    Image _glow = null!;
    Text _day = null!, _amount = null!;
    SceneObject _selectionOutline = null!, _sparks = null!;

    /// <param name="isOpen">Today's prize can still be won.</param>
    public void Show(DailyRaceInfo day, bool isOpen)
    {
        var isToday = day.Status == DailyRaceStatus.NextAvailable;
        _day.Text = isToday ? Translation.Text("Labels/Today") : Translation.Text("Labels/Day", day.Number);
        var prize = day.Prize;
        _picture.Object.ActiveSelf = _glow.Object.ActiveSelf = prize is not null;
        // A prize of today that can no longer be won keeps its picture and glow, but loses
        // particles and sparks.
        _particles.Object.ActiveSelf = _sparks.ActiveSelf = isToday && isOpen && prize is not null;
        _amount.Text = prize?.ShortCaption() ?? "";
        if (prize is not null)
        {
            _picture.UpdateCollectible(prize, enableParticles: false);
            _particles.UpdateColors(prize.Type);
            // Only the hue follows the prize; the glow keeps the transparency it already has.
            _glow.Colour = UICollectibleLine.ColourOf(prize.Type).WithAlpha(_glow.Alpha);
        }
        _selectionOutline.ActiveSelf = isToday;
        Get<CanvasGroup>()!.Alpha = day.Status == DailyRaceStatus.Completed ? CompletedAlpha : 1;
    }
}
