using System.Runtime.CompilerServices;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Audio;

/// <summary>The ears of the player. Of several that are switched on, the latest hears, unless another one is chosen.</summary>
public sealed class AudioListenerController : Component
{
    sealed class Ears
    {
        public readonly List<AudioListenerController> Enabled = [];
        public AudioListenerController? Current;
    }

    static readonly ConditionalWeakTable<SceneWorld, Ears> worlds = [];

    /// <summary>The one that hears; with none every sound is heard alike.</summary>
    public static AudioListenerController? CurrentAudioLister { get => Here.Current; set => Here.Current = value; }

    static Ears Here => worlds.GetOrCreateValue(Platform.World);

    protected internal override void OnEnable()
    {
        Here.Enabled.Add(this);
        CurrentAudioLister = this;
    }

    protected internal override void OnDisable()
    {
        Here.Enabled.Remove(this);
        CurrentAudioLister = Here.Enabled.LastOrDefault();
    }
}
