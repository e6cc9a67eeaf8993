using Velmora.Engine.UI;

namespace Drayline.UI;

public interface IPlayerPictureSource : IDisposable
{
    /// <summary>None while there is no picture.</summary>
    ReadOnlyReactiveProperty<Sprite?> Picture { get; }
}
