using Velmora.Engine.UI;

namespace Velmora.UI.Helpers;

/// <summary>Lets the picture on its object follow the <see cref="SpriteSkin"/> there. Bones that move need a <see cref="Drayline.UI.SetGraphicDirty"/>.</summary>
[Needs(typeof(SpriteSkin))]
public sealed class UISpriteSkinEffect : Component, IMeshModifier
{
    /// <summary>Along each side; more of them bend more smoothly.</summary>
    const int Cells = 8;

    public void ModifyMesh(UiMesh mesh)
    {
        var skin = Get<SpriteSkin>()!;
        if (!skin.Enabled)
            return;
        mesh.Cut(Cells, Cells);
        foreach (ref var corner in mesh.Vertices)
            corner.Position = skin.Deform(corner.Position);
    }
}
