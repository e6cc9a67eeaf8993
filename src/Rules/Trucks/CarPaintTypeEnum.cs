/*
 * Names the kinds of paint; Default is 0, so a new TruckServerData starts with it.
 */
namespace Drayline.Config;

public enum CarPaintTypeEnum
{
    Default,
    Atlas,
    AtlasGray,
    Metallic,
    GrayMetallic,
    Satin,
    Fluorescent,
    Military,
    Polarized,
    Pastel,
    Steel,
    Carbon,
    CarbonVarnished,
    Paint,
}
