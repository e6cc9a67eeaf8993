/*
 * Describes a paint as a request argument; null members are left out and the type is written bare.
 */
using Drayline.Config;

namespace Drayline.Server;

public sealed class PaintItemInput : BackendInputBase
{
    public CarPaintTypeEnum? Type;
    public int? Index;

    /// <summary>0xAARRGGBB, with a sign.</summary>
    public int? Color;
    public bool? ForGold;
}
