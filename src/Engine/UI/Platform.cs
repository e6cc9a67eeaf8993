using Velmora.Engine.UI;

namespace Velmora.Engine;

public static partial class Platform
{
    /// <summary>The canvases, their layout and their drawing.</summary>
    public static UiWorld Ui { get; set; } = new();
}
