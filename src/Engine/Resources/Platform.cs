using Velmora.Engine.Resources;
using Velmora.Utils;

namespace Velmora.Engine;

public static partial class Platform
{
    static ContentFiles? content;

    /// <summary>The index of all files of the content.</summary>
    public static ContentFiles Content { get => content ??= new ContentFiles(ContentFolder.Path); set => content = value; }
}
