using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Velmora.Engine.Audio;

/// <summary>Asks the mixer for samples whenever the sound card wants some, on the card's own thread.</summary>
sealed unsafe class SoundCard : IDisposable
{
    static Mixer? source;

    readonly AudioStream stream;

    SoundCard(Mixer mixer)
    {
        source = mixer;
        stream = Raylib.LoadAudioStream(Mixer.SampleRate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    /// <returns>Null without a sound card.</returns>
    public static SoundCard? Open(Mixer mixer)
    {
        try
        {
            if (MayExist)
                Raylib.InitAudioDevice();
            if (Raylib.IsAudioDeviceReady())
                return new SoundCard(mixer);
        }
        catch (Exception error)
        {
            Log.Warn(error.Message);
        }
        Log.Warn("No sound card was found. The game runs without sound.");
        return null;
    }

    /// <summary>Without any card or sound server, Linux's library would fill the log with its search.</summary>
    static bool MayExist
    {
        get
        {
            if (!OperatingSystem.IsLinux() || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("PULSE_SERVER")))
                return true;
            var run = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "";
            return Directory.Exists("/proc/asound/card0") || File.Exists(Path.Combine(run, "pulse", "native"))
                || File.Exists(Path.Combine(run, "pipewire-0"));
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        var output = new Span<float>(buffer, (int)frames * 2);
        try
        {
            source?.Render(output);
        }
        catch (Exception)
        {
            // An exception must not pass through native code. Silence is better than an end.
            output.Clear();
        }
    }

    public void Dispose()
    {
        Raylib.StopAudioStream(stream);
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        source = null;
    }
}
