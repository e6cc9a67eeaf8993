using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Velmora.Engine.Device;

namespace Drayline.Core;

public enum DraylineQuality
{
    Invalid,
    VeryLow,
    Low,
    Medium,
    High,
    Default,
}

/// <summary>Tells the device's performance tuner how richly the game draws and when it loads.</summary>
public sealed class GamePerformanceManager(IPerformanceTuner performanceTuner)
{
    readonly ILogger _logger = LoggingService.GetLogger<GamePerformanceManager>();
    string? _loadingScene;

    public void SetFidelityParams(string? qualityGroupName)
    {
        var quality = qualityGroupName switch
        {
            "Default" => DraylineQuality.Default,
            "High" => DraylineQuality.High,
            "Medium" => DraylineQuality.Medium,
            "Low" => DraylineQuality.Low,
            "Very Low" => DraylineQuality.VeryLow,
            _ => DraylineQuality.Invalid,
        };
        _logger.Log("Report fidelity parameter DraylineQuality: " + quality);
        performanceTuner.SetQuality(quality.ToString());
    }

    public void StartRecordingLoadingTime(string sceneName) => performanceTuner.LoadingStarted(_loadingScene = sceneName);

    public void StopRecordingLoadingTime()
    {
        if (_loadingScene != null)
            performanceTuner.LoadingEnded(_loadingScene);
        _loadingScene = null;
    }

    /// <summary>A number for a name, the same on every device. It protects nothing. Nothing in the game uses it today.</summary>
    public static int EncodeStringToIntMD5(string text) => BinaryPrimitives.ReadInt32LittleEndian(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
