/*
 * Names what a race can pay, with Nothing as default.
 */
namespace Drayline.Config;

public enum ResourceTypeEnum
{
    Nothing,
    Silver,
    Gold,
    Fuel,
}
