using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Server;
using Drayline.UI;
using Velmora.Engine.Rendering;

namespace Drayline.Core.States;

/// <summary>Signs the player in and loads what the server knows. It leads on by itself; after a failure it begins anew.</summary>
public sealed class LogoState() : DraylineState("Logo")
{
    /// <summary>A restart that was asked for elsewhere leaves this state within that time, in seconds.</summary>
    const double LeavingTime = 1;

    static readonly PerHost<IProgress<float>?> _logoTaskProgress = new();

    /// <summary>Tells a login that the state has been left since it began.</summary>
    int _entry;

    /// <summary>The part of the loading bar that belongs to the login.</summary>
    public static IProgress<float>? LogoTaskProgress { get => _logoTaskProgress.Value; set => _logoTaskProgress.Value = value; }

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        RaceLinks.Audio.PlayMusic(MusicsEnum.Menu, fadeInDuration: 10, fadeOutDuration: 2);
        GlobalMultiTouchCounter.Reset();
        StartSupport();
        LogIn(++_entry).RunLogged();
        ReadAhead();
    }

    /// <summary>Reads the scene behind the login while that waits for its answers.</summary>
    static void ReadAhead()
    {
        var preferences = PlayerPreferencesSingleton.Instance;
        if (preferences.NeverLoggedIn.Value || !Platform.Graphics.Renderer.Draws)
            return;
        var first = preferences.FirstPlace.Value;
        Place.ReadAhead(Platform.Content, first.Length > 0 ? first : SceneNames.Garage);
        if (first.Length == 0)
            Platform.Ui.Content.Sprites.Prepare(RaceSelectionWindow.MapSprites).RunLogged();
    }

    protected override void _OnExitInternal()
    {
        _entry++;
        base._OnExitInternal();
    }

    /// <summary>The game is played without them too.</summary>
    void StartSupport()
    {
        try
        {
            HelpshiftComponent.Instance.Init();
        }
        catch (Exception error)
        {
            _logger.LogWarning("Failed to Init helpshift, {0}", error);
        }
        Platform.CrashLog.SetDetail("device_id", SystemInfoUtils.PublicDeviceId);
    }

    async Task LogIn(int entry)
    {
        var profiles = Managers.Profiles;
        var token = profiles.CancellationToken;
        var chain = new LoginChain(LogoTaskProgress, token);
        try
        {
            if (profiles.IsRestartAfterTutorial == true)
            {
                profiles.IsRestartAfterTutorial = false;
                await chain.RunAfterTutorial();
            }
            else
                await chain.Run();
            return;
        }
        catch (LoginFailure failure)
        {
            if (failure.InnerException is { } cause and not AWS.IBackendException { IsLogged: true })
                _logger.LogException(cause);
            if (failure.ClearsCache)
                Backend.ClearCache();
            await FailureScreen.Current.ShowMessage(failure.Message, token);
        }
        catch (Exception reason)
        {
            _logger.Log("The login was broken off: " + reason.Message);
        }
        // Whoever cancelled the work has asked for a restart already; a second one would only load everything twice.
        if (token.IsCancellationRequested)
            await Platform.Loop.Delay(LeavingTime, Platform.Clock.RealTime);
        if (entry == _entry)
            MainEventsHelper.RestartGame();
    }
}
