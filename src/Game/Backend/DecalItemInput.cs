namespace Drayline.Server;

public sealed class DecalItemInput : BackendInputBase
{
    /// <summary>New or edited in this purchase.</summary>
    public bool Changed;
    public string? DecalTextureId;

    /// <summary>Sixteen numbers, column by column.</summary>
    public List<float>? Matrix4x4;
    public bool Mirrored;

    /// <summary>1: the body, 2: the windows.</summary>
    public int LayerMask;
}
