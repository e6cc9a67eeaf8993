using Velmora.Engine.UI;

namespace Drayline.UI.Common;

/// <summary>Rank, and how far it is to the next one.</summary>
public sealed class RankBar : Component
{
    Text _ratingValue = null!;
    Bar _fillAmountRating = null!;

    public Bar Fill => _fillAmountRating;

    /// <summary>0 to 1.</summary>
    public float Progress { get => _fillAmountRating.Value; set => _fillAmountRating.Value = value; }

    /// <summary>Counted from 0, shown from 1.</summary>
    public int Rank { set => _ratingValue.Text = (value + 1).ToString(System.Globalization.CultureInfo.InvariantCulture); }
}
