using Utils;
using Velmora.Engine.Animation;

namespace Drayline.UI.WorldObjects;

/// <summary>A clip that counts from 3. It slows and stands with the game.</summary>
public sealed class GridCountDownTimerVideoWorldObject : AbstractGridCountDownTimerWorldObject
{
    // Set in the scene.
    public VideoPlayer _videoPlayer = null!;
    public float _timerDelay;

    protected override float TimerDelay => _timerDelay;

    protected override void OnStart()
    {
        _videoPlayer.Prepare();
        _videoPlayer.SetTargetRenderEnabled(false);
    }

    protected override void OnStarted() => _videoPlayer.PlayVideo(timeScaleIndependent: false, DestroyToken).RunLogged();
}
