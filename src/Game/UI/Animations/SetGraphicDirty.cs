using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Has parts of the graphic on its object made anew in each frame, for what changes without telling it.</summary>
public sealed class SetGraphicDirty : Component
{
    [Flags]
    public enum DirtyTypeEnum
    {
        None = 0,
        Vertices = 1,
        Layout = 2,
        Material = 4,
        All = -1,
    }

    public DirtyTypeEnum Mask { get; set; } = DirtyTypeEnum.Vertices;

    protected override void OnLateUpdate()
    {
        if (Get<Graphic>() is not { } graphic)
            return;
        if (Mask.HasFlag(DirtyTypeEnum.Vertices))
            graphic.MarkMeshChanged();
        if (Mask.HasFlag(DirtyTypeEnum.Layout))
            LayoutQueue.Mark(Transform);
        if (Mask.HasFlag(DirtyTypeEnum.Material))
            graphic.MarkChanged();
    }
}
