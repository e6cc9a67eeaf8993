/*
 * Binds the player's name, rank and experience to the profile window for as long as the bindings
 * of the base window last.
 */
using System.Globalization;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The player's profile: picture, name, rank, statistics and account.</summary>
public sealed class LocalProfileWindow : BaseLocalProfileWindow
{
    Text _rank = null!, _experience = null!;
    Bar _rankProgress = null!;

    protected override void OnActivate()
    {
        base.OnActivate();
        BindOwnNickname();
        // Ranks count from zero, so rank 0 is shown as 1.
        Bind(Managers.Player.Rank, rank => _rank.Text = (rank + 1).ToString(CultureInfo.InvariantCulture));
        Bind(Managers.Player.ExperienceToNextRank, ShowExperience);
    }

    void ShowExperience((int Into, int Span) experience)
    {
        // 150 of 600 fills a quarter; a span of zero gives an empty bar instead of a division by
        // zero.
        _rankProgress.Value = experience.Span > 0 ? (float)experience.Into / experience.Span : 0;
        _experience.Text = string.Create(Languages.Numbers, $"{experience.Into:N0} / {experience.Span:N0}");
    }
}
