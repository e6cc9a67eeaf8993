using Drayline.Server;
using Velmora.Engine;

namespace Drayline.Fixtures;

/// <summary>A player who reads every message at once.</summary>
public sealed class Failures : IFailureScreen
{
    public List<string> Messages { get; } = [];
    public int Restarts { get; private set; }

    /// <summary>Runs while a message is shown.</summary>
    public Action<string>? WhileShown { get; set; }

    public async Task ShowMessage(string text, CancellationToken cancellationToken)
    {
        Messages.Add(text);
        WhileShown?.Invoke(text);
        await Platform.Loop.NextFrame();
    }

    public void RestartGame() => Restarts++;
}
