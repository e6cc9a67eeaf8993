namespace Velmora.Engine.Device;

/// <summary>A service of some phones that measures frames and advises a quality.</summary>
public interface IPerformanceTuner
{
    void SetQuality(string name);
    void LoadingStarted(string what);
    void LoadingEnded(string what);
}
