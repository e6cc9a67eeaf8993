namespace Velmora.Engine.Device;

/// <summary>Keeps what went wrong.</summary>
public interface ICrashLog
{
    /// <summary>Goes along with every report, such as "device_id".</summary>
    void SetDetail(string name, string value);
    void Report(Exception error);
    void Report(string problem, string description);

    /// <summary>For developers who want to see what a crash leaves behind. It may end the program.</summary>
    void GenerateTestCrash();
}
