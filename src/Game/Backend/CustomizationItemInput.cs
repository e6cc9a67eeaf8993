using Drayline.Config;

namespace Drayline.Server;

/// <summary>A part of the look and the variant bought for it.</summary>
public sealed class CustomizationItemInput : BackendInputBase
{
    public CustomizablePart? Type;
    public int? Index;
    public bool? ForGold;
}
