using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>What a picture cost so far.</summary>
public record struct RenderCount(int Triangles, int DrawCalls);

/// <summary>Draws triangles into the window or a texture, or only counts them where there is no graphics card.</summary>
public interface IRenderer : IDisposable
{
    /// <summary>False where pictures stay blank.</summary>
    bool Draws { get; }

    /// <summary>The processor draws, as there is no graphics card.</summary>
    bool IsSoftware { get; }

    RenderCount Count { get; set; }

    /// <summary>Values that all shaders see.</summary>
    PropertyBlock Globals { get; }

    /// <summary>Shaders leave out what a processor that draws alone cannot afford. Works from the next picture on.</summary>
    bool IsFast { get; set; }

    /// <summary>Chooses the triangles of trucks and rooms; it must have heard of the same scene before.</summary>
    SceneSight? Sight { get; set; }

    /// <summary>The picture keeps what is see-through, as it will lie over other pictures.</summary>
    bool KeepsAlpha { get; set; }

    /// <summary>Everything from now on goes there; null is the window.</summary>
    void SetTarget(RenderTexture? target);
    void Clear(Colour colour);

    /// <summary>From where the following is seen. Matrices are left-handed, depth runs from -1 to 1; a mirrored view is allowed.</summary>
    void SetView(in Matrix4x4 view, in Matrix4x4 projection);

    /// <summary>Draws the first triangles of a mesh, or those after the skipped ones; the block's values win over those of the material.</summary>
    void Draw(Mesh mesh, int triangles, Material material, in Matrix4x4 world, PropertyBlock? block = null, int skipped = 0);

    /// <summary>Covers the whole target with a material.</summary>
    void DrawScreen(Material material);

    /// <summary>Sends it to the graphics card now, so that the first picture with it does not stutter.</summary>
    void Prepare(Texture texture);
    void Prepare(Mesh mesh);
    void Prepare(Shader shader);

    /// <summary>Sends some rows of a texture again. Its smaller copies stay as they are.</summary>
    void Update(Texture texture, Pixels picture, Range rows);

    /// <summary>A picture without depth for the moment; the next one who asks for its size gets the same.</summary>
    RenderTexture Borrow(int width, int height);

    /// <summary>The pixels of a drawn picture, from the upper left; null where nothing is drawn.</summary>
    Pixels? Read(RenderTexture texture);

    /// <summary>Gives the graphics card back to others who draw on it. Called when all 3D pictures of a frame are done.</summary>
    void Finish();
}
