using System.Runtime.CompilerServices;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Audio;

/// <summary>The ears of the player. Of several that are switched on, the latest hears.</summary>
public sealed class AudioListener : Component
{
    static readonly ConditionalWeakTable<SceneWorld, List<AudioListener>> Worlds = [];

    public static AudioListener? Current => Listening.Count > 0 ? Listening[^1] : null;

    static List<AudioListener> Listening => Worlds.GetOrCreateValue(Platform.World);

    protected internal override void OnEnable() => Listening.Add(this);
    protected internal override void OnDisable() => Listening.Remove(this);
}
