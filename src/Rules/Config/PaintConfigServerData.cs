namespace Drayline.Config;

public sealed class PaintConfigServerData
{
    public CarPaintTypeEnum PaintType;

    /// <summary>Place of the colour in its paint type.</summary>
    public int PaintIndex;

    public int Gold;
    public int Silver;
}
