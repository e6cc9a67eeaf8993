/*
 * Turns a car component type into a key under UpgradeNames and returns its text through
 * Translation.Text. TYRES maps to a key spelled Tires, and a value without a case of its own gets
 * the general Upgrade text instead of an exception.
 */
using Drayline.Config;
using static Drayline.Core.Translation;

namespace Drayline.UI;

public static class CarComponentTypeEnumExtensions
{
    /// <summary>The name of a component in the player's language.</summary>
    public static string ToTranslatedName(this CarComponentTypeEnum component) => Text(component switch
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
