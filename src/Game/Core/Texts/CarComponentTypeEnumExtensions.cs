/*
 * Maps a component type to a term under UpgradeNames and has Translation.Text look it up; a value
 * without its own arm gets UpgradeNames/Upgrade.
 */
using Drayline.Config;

namespace Drayline.UI;

/// <summary>
/// LocalizationTerms.UpgradeNames repeats these terms, so rename them in both.
/// </summary>
public static class CarComponentTypeEnumExtensions
{
    /// <summary>The name of a component in the player's language.</summary>
    public static string ToTranslatedName(this CarComponentTypeEnum component) => Translation.Text(component switch
    {
        CarComponentTypeEnum.ENGINE => "UpgradeNames/Engine",
        CarComponentTypeEnum.TURBO => "UpgradeNames/Turbo",
        CarComponentTypeEnum.INTAKE => "UpgradeNames/Intake",
        CarComponentTypeEnum.NITROUS => "UpgradeNames/Nitrous",
        CarComponentTypeEnum.BODY => "UpgradeNames/Body",
        CarComponentTypeEnum.TYRES => "UpgradeNames/Tires",
        CarComponentTypeEnum.TRANSMISSION => "UpgradeNames/Transmission",
        _ => "UpgradeNames/Upgrade",
    });
}
