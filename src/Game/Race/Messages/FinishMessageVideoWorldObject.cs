using Utils;
using Velmora.Engine.Animation;

namespace Drayline.UI.WorldObjects;

/// <summary>A wall of lamps on which the chequered flag waves, and then the verdict. It follows game time, slow motion included.</summary>
public sealed class FinishMessageVideoWorldObject : AbstractFinishMessageWorldObject
{
    // Set in the scene.
    public VideoPlayer _winPlayer = null!, _losePlayer = null!, _checkPlayer = null!;

    /// <summary>Seconds from the start of the flag to that of the verdict.</summary>
    public float _shiftBetweenClip = 5;

    public override Task ShowFinishMessage(bool isLocalPlayerWin)
    {
        var token = BeginShow();
        Rewind();
        return Task.WhenAll(_checkPlayer.PlayVideo(timeScaleIndependent: false, token), PlayVerdict(isLocalPlayerWin ? _winPlayer : _losePlayer, token));
    }

    protected override void OnStart() => Rewind();

    async Task PlayVerdict(VideoPlayer verdict, CancellationToken token)
    {
        await Platform.Loop.Delay(_shiftBetweenClip, token: token);
        await verdict.PlayVideo(timeScaleIndependent: false, token);
    }

    void Rewind()
    {
        foreach (var player in (ReadOnlySpan<VideoPlayer>)[_checkPlayer, _winPlayer, _losePlayer])
        {
            player.Prepare();
            player.Stop();
            player.SetTargetRenderEnabled(false);
        }
    }
}
