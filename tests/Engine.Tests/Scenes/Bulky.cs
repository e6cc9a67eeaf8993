/*
 * Stands in a scene as a component whose loading lasts until a test completes Reading, and records
 * whether that loading had ended when it woke.
 */
using Velmora.Engine.Scenes;

namespace Drayline.Engine.Tests.Scenes;

public sealed class Bulky : Component, ILoaded
{
    /// <summary>
    /// Must be set before a scene with this component loads, because Load dereferences it; being
    /// static, it is shared by all instances.
    /// </summary>
    public static TaskCompletionSource? Reading;
    public bool HasLoaded { get; private set; }
    public bool WokeLoaded { get; private set; }

    public async Task Load(IProgress<float> progress)
    {
        progress.Report(0.5f);
        await Reading!.Task;
        HasLoaded = true;
    }

    protected override void OnWake() => WokeLoaded = HasLoaded;
}
