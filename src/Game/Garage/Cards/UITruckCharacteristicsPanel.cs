/*
 * Shows a truck's figures at once through UpdateValues, or counts the points to a new number
 * through UpdatePerformancePointsWithAnimate. Both use UpdatePerformancePoints, which notes the
 * number from which the next count starts. A card that has had no values yet counts from 0. Calls
 * to the stars are posted to the loop, so they take effect later than the rest.
 */
using System.Globalization;
using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The strip of a truck's card: tier, trailer, performance points with what parts add, and stars. Each piece may be absent.</summary>
public sealed class UITruckCharacteristicsPanel : Component
{
    static readonly Colour _gain = Colour.Parse("good"), _loss = Colour.Parse("bad");

    TierPlate? _tier;
    SceneObject? _trailerIcon;
    Text? _performancePoints, _performanceBonus;
    UITruckStars? _stars;
    Sequence? _counting;
    int _lastPoints;

    /// <summary>Seconds.</summary>
    public float ScaleUpDuration { get; set; } = 0.2f;
    public float CountDuration { get; set; } = 0.6f;

    /// <summary>For cards on which "+0" would only be in the way.</summary>
    public bool HidesNoBonus { get; set; }

    public void UpdateValues(TruckData data)
    {
        if (_tier is not null)
        {
            _tier.Tier = (int)data.Tier;
            _tier.Label.Object.GetOrAdd<Localized>().SetParameter("TierLabel", TierConstants.GetLabel(data.Tier));
        }
        if (_trailerIcon is not null)
            _trailerIcon.ActiveSelf = data.SupportsTrailer;
        UpdatePerformancePoints(data.PerformancePoints);
        UpdatePerformancePointsBonus(data.PerformanceBonus);
        // The stars may be gone by the time the posted call runs, so it checks them again.
        if (_stars is { } stars)
            Platform.Loop.Post(() =>
            {
                if (stars.Alive())
                    stars.SetAmount(data.Stars);
            });
    }

    public void UpdatePerformancePoints(int points)
    {
        _lastPoints = points;
        if (_performancePoints is not null)
            _performancePoints.Text = points.ToString(CultureInfo.InvariantCulture);
    }

    public void UpdatePerformancePointsWithAnimate(int points)
    {
        if (_performancePoints is not { } label)
            return;
        // A count still under way is ended before _lastPoints is read, because its callback writes
        // that field too.
        _counting?.Complete();
        if (points == _lastPoints)
        {
            UpdatePerformancePoints(points);
            return;
        }
        // With the default durations the label swells from 0 to 0.2 s, counts until 0.8 s and
        // shrinks until 1 s, while the bonus fades out in the first 0.2 s and back in from 0.8 s.
        // The callback after the count writes the exact whole number and makes it the start of the
        // next count.
        _counting = new Sequence()
            .Append(label.Transform.ScaleTo(1.6f, ScaleUpDuration))
            .Append(label.Count(_lastPoints, points, CountDuration, value => label.Text = value.ToString("F0", CultureInfo.InvariantCulture)))
            .Append(() => UpdatePerformancePoints(points))
            .Append(label.Transform.ScaleTo(1, ScaleUpDuration));
        // The points would swell over it.
        if (_performanceBonus is { } bonus)
            _counting.Insert(0, bonus.FadeTo(0, ScaleUpDuration)).Insert(ScaleUpDuration + CountDuration, bonus.FadeTo(1, ScaleUpDuration));
        _counting.Of(this);
    }

    /// <summary>
    /// A bonus of 5 reads "+5" and -3 reads "-3". Zero falls under the first half of the format and
    /// reads "+0" in the colour of a gain, unless HidesNoBonus hides it.
    /// </summary>
    public void UpdatePerformancePointsBonus(int bonus)
    {
        if (_performanceBonus is null)
            return;
        _performanceBonus.Object.ActiveSelf = bonus != 0 || !HidesNoBonus;
        // In some languages a mark that the fonts lack stands before the minus.
        _performanceBonus.Text = bonus.ToString("+0;-0", CultureInfo.InvariantCulture);
        _performanceBonus.Colour = bonus < 0 ? _loss : _gain;
    }

    /// <summary>
    /// Posted as in UpdateValues: a direct call straight after that method would run before its
    /// SetAmount and meet the old set of stars.
    /// </summary>
    public void AnimateStars()
    {
        if (_stars is { } stars)
            Platform.Loop.Post(() =>
            {
                if (stars.Alive())
                    stars.Animate();
            });
    }
}
