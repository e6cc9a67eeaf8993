using System.Runtime.CompilerServices;
using Drayline.Core;

namespace Drayline.Game.Tests.App;

public sealed class EndedGameTests
{
    /// <summary>Static slots may hold a game until the next one takes their place, but no longer.</summary>
    [Fact]
    public void NothingKeepsAnEndedGameAlive()
    {
        var first = Play();
        Play();
        Play();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.False(first.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference Play()
    {
        using var backend = new OwnBackend();
        using var stage = new Stage(backend.Options);
        stage.Manager.StartGame();
        stage.Game.Until(() => stage.Manager.MainStateMachine.Path.StartsWith("MainRace"), atMost: 60);
        return new WeakReference(GameManager.Instance);
    }
}
