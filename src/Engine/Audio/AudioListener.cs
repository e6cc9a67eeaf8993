using Velmora.Engine.Scenes;

namespace Velmora.Engine.Audio;

/// <summary>The ears of the player. Of several that are switched on, the latest hears.</summary>
public sealed class AudioListener : Component
{
    static readonly List<AudioListener> Listening = [];

    public static AudioListener? Current => Listening.Count > 0 ? Listening[^1] : null;

    protected internal override void OnEnable() => Listening.Add(this);
    protected internal override void OnDisable() => Listening.Remove(this);
}
