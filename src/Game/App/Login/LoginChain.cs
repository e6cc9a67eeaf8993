/*
 * Takes the player from the start to the first screen in a fixed order: word list, hardware
 * settings, texts, configuration, sign-in, questions about the profile, and Enter, which applies
 * profile and configuration and asks for the next place. Run goes through all of it;
 * RunAfterTutorial repeats only Enter with what is already loaded. Downloads pass through Load,
 * which turns errors into a LoginFailure and a missing result into a cancellation. Two static
 * flags remember between attempts that texts or configuration could not be used, so that a second
 * failure in a row falls back on the shipped ones.
 */
using AWS;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.UI;
using Drayline.UI.Windows;
using Drayline.Visuals;
using Velmora.Engine.Texts;
using Velmora.Services;
using Texts = Drayline.Core.LocalizationTerms.Windows_MessageBox;

namespace Drayline.Core;

/// <summary>
/// Everything between the start and the first screen: documents, sign-in, profile. It fails with a <see cref="LoginFailure"/> when
/// the player must read something; any other failure just ends it.
/// </summary>
sealed class LoginChain(IProgress<float>? progress, CancellationToken cancellationToken)
{
    /// <summary>A backend that asks for one migration after the other never lets anybody in.</summary>
    const int MostMigrations = 3;

    /// <summary>
    /// Static, because each attempt may have a chain of its own: the next one must still see that
    /// the last one failed.
    /// </summary>
    static readonly PerHost<Value<bool>> _haveConfigsFailed = new(static () => new(false)), _haveTextsFailed = new(static () => new(false));

    readonly Velmora.Services.Logging.ILogger _logger = LoggingService.GetLogger<LoginChain>();

    public async Task Run()
    {
        new ProgressCalculator(progress)
            .AddProgressStep(1, out var badWords)
            .AddProgressStep(1, out var hardware)
            .AddProgressStep(3, out var rest)
            .ReportProgress();
        await LoadBadWords(badWords);
        await LoadHardwareConfig(hardware);

        new ProgressCalculator(rest)
            .AddProgressStep(1, out var hardwareApplied)
            .AddProgressStep(5, out var texts)
            .AddProgressStep(2, out var textsApplied)
            .AddProgressStep(5, out var configs)
            .AddProgressStep(2, out var configApplied)
            .AddProgressStep(2, out var additionalConfigApplied)
            .AddProgressStep(2, out var login)
            .ReportProgress();
        hardwareApplied.Report(1);
        await LoadTexts(texts);
        textsApplied.Report(1);
        await LoadConfigs(configs);
        additionalConfigApplied.Report(1);
        configApplied.Report(1);

        new ProgressCalculator(login)
            .AddProgressStep(5, out var signIn)
            .AddProgressStep(1, out var loginApplied)
            .AddProgressStep(1, out var enter)
            .ReportProgress();
        // The notice and the offer come after sign-in, as the offer reads the current profile, and
        // before Enter, as the player may turn that profile down and end the login here.
        await SignIn();
        signIn.Report(1);
        await SaveRecoveryNotice.ShowIfDue(cancellationToken);
        await OfferEmptyProfile();
        loginApplied.Report(1);
        await Enter(enter, isNewLogin: true);
    }

    /// <summary>Documents and profile of the run before are still loaded.</summary>
    public async Task RunAfterTutorial()
    {
        try
        {
            // With isNewLogin false the player is not offered the way out of the tutorial again.
            await Enter(progress, isNewLogin: false);
        }
        catch (Exception error) when (!Passes(error))
        {
            throw new LoginFailure(Texts.SomethingWentWrong, error, clearsCache: true);
        }
    }

    /// <summary>The player has heard of it, or somebody restarts the game anyway.</summary>
    bool Passes(Exception error) =>
        cancellationToken.IsCancellationRequested || error is OperationCanceledException or LoginFailure;

    async Task LoadBadWords(IProgress<float> step)
    {
        _logger.Log("Getting BadWords config from server");
        var words = await Load(Backend.BadWordsConfig(step, cancellationToken), "BadWords config loading failed");
        if (!ConfigManager.SetBadWordConfigFromJson(words))
            throw new LoginFailure(Texts.SomethingWentWrong, clearsCache: true);
    }

    /// <summary>Desktops keep the settings that came with the game.</summary>
    async Task LoadHardwareConfig(IProgress<float> step)
    {
        var platform = Services.SystemInfoService.CurrentPlatform;
        if (platform is PlatformTypeEnum.iOS or PlatformTypeEnum.Android)
        {
            _logger.Log("Getting {0} hardware config from server", platform);
            var settings = await Load(Backend.HardwareConfig(platform, step, cancellationToken),
                "hardware config loading failed");
            if (!ConfigManager.SetHardwareConfigFromJson(settings))
                throw new LoginFailure(Texts.ErrorHardwareConfig, clearsCache: true);
            _logger.Log("Apply server hardware config");
            // Only after the document was accepted, since the quality manager is handed what
            // ConfigManager now holds.
            Services.ServiceContainer!.Resolve<IQualityManager>().ApplyConfig(ConfigManager.HardwareConfig);
        }
        // Also reached where nothing was loaded, so that this share of the bar fills up on
        // desktops too.
        step.Report(1);
    }

    async Task LoadTexts(IProgress<float> step)
    {
        _logger.Log("Getting localization from server");
        var csv = await Load(Backend.LoadLocalizationCSV(step, cancellationToken), "localization loading failed");
        _logger.Log("Apply localization CSV");
        // The texts that came with the game stay last, for terms that the new ones lack.
        var shipped = Platform.Texts.Tables.TakeLast(1);
        // Read before the flag is written below. The first failure sets the flag and throws; if
        // the next attempt fails too, isAgain is true and the game goes on with the shipped texts.
        // A success in between clears the flag.
        var isAgain = _haveTextsFailed.Value.Value;
        try
        {
            // The shipped table goes last again, so that TakeLast(1) finds it at the next login
            // too, and the backend's table of the login before drops out instead of piling up.
            Platform.Texts.SetTables([new LanguageTable(csv) { WarnsOfMissingTexts = Debug.IsDebugMode }, .. shipped]);
            // At the start nobody knew the languages that only the backend has.
            Languages.Restore();
            _haveTextsFailed.Value.Value = false;
        }
        catch (FormatException error)
        {
            _haveTextsFailed.Value.Value = true;
            // As with the configuration below.
            if (!isAgain)
                throw new LoginFailure(Texts.ErrorLocalization, error, clearsCache: true);
            _logger.LogForced($"The backend's texts cannot be read: the game goes on with those it came with. {error.Message}");
            // When the new table cannot be read, the one from an earlier login may still be in
            // place; this leaves only the shipped texts.
            Platform.Texts.SetTables([.. shipped]);
        }
    }

    async Task LoadConfigs(IProgress<float> step)
    {
        _logger.Log("Getting config from server");
        var configs = await Load(Backend.Config(step, cancellationToken), "config loading failed");
        var failure = ApplyConfigs(configs.AdditionalConfigStaticPart, configs.AdditionalConfigDynamicPart, configs.MainConfigJson ?? "");
        // The old value must be taken before the next line replaces it. After a fallback the flag
        // stays set, so a further failing login goes to the shipped documents at once, until the
        // backend's configuration is accepted again.
        var isAgain = _haveConfigsFailed.Value.Value;
        _haveConfigsFailed.Value.Value = failure is not null;
        if (failure is null)
            return;
        // The first failure may come from a damaged copy on this computer. After the second, asking again helps nobody.
        if (!isAgain)
            throw failure;
        if (!ConfigManager.UseShippedDocuments())
        {
            // Even the shipped documents failed, so the error names a file: without a LocalConfig
            // it is the main one, otherwise the additional one.
            var damaged = ConfigManager.LocalConfig is null ? "config.json" : "additional-config.json";
            Platform.Application.Fail(new InvalidDataException($"{Path.Combine(LocalDatabase.Folder, damaged)}: expected a whole file."));
            throw failure;
        }
        _logger.LogForced("The backend's configuration cannot be used: the game goes on with the one it came with");
    }

    LoginFailure? ApplyConfigs(string staticPart, string dynamicPart, string main)
    {
        _logger.Log("Apply Additional config");
        if (!ConfigManager.SetAdditionalConfigFromJson(staticPart, dynamicPart))
            return new LoginFailure(Texts.ErrorAdditionalConfig);
        _logger.Log("Apply config");
        // The main configuration is tried in either case; when the local one is in use, a refusal
        // does not count as a failure.
        if (!ConfigManager.SetServerConfigFromJson(main) && !Debug.UseLocalConfig)
            return new LoginFailure(Texts.ErrorConfig, clearsCache: true);
        // Documents that were each accepted may still not be enough to play with, and that counts
        // as a failure of the additional one.
        return ConfigManager.CanBePlayed ? null : new LoginFailure(Texts.ErrorAdditionalConfig);
    }

    /// <summary>Without a result the backend's handler has told the player already, and the login just begins anew.</summary>
    async Task<T> Load<T>(Task<T?> document, string reason) where T : class
    {
        T? loaded;
        try
        {
            loaded = await document;
        }
        catch (Exception error) when (!Passes(error))
        {
            // A cancellation, or a failure that already has its text for the player, is not caught
            // here and goes on unchanged.
            throw LoginFailure.Of(error);
        }
        // A download may end normally although the login was cancelled meanwhile; its result must
        // not be applied.
        cancellationToken.ThrowIfCancellationRequested();
        return loaded ?? throw new OperationCanceledException(reason);
    }

    async Task SignIn()
    {
        try
        {
            // The count allows three migrations and four attempts: with migrations at 0, 1 and 2 a
            // demand for migration returns false and the loop goes on, at 3 it is no longer caught
            // in TryLogIn and ends the login as a failure.
            for (var migrations = 0; !await TryLogIn(mayMigrate: migrations < MostMigrations); migrations++)
            {
                _logger.Log("Logging in... migration required");
                // A migration that reports no changes, null or empty, shows no window and leads
                // straight to the next attempt.
                if (await Backend.Migration() is { Length: > 0 } changes)
                    await ShowMigrationChanges(changes);
            }
        }
        catch (Exception error) when (!Passes(error))
        {
            throw LoginFailure.Of(error);
        }
        cancellationToken.ThrowIfCancellationRequested();
        _logger.Log("Logged in");
        Platform.CrashLog.SetDetail("user_server_id", Managers.Profiles.Current!.ID);
    }

    /// <returns>False when the profile must be migrated first.</returns>
    async Task<bool> TryLogIn(bool mayMigrate)
    {
        try
        {
            _logger.Log("Logging in...");
            await Backend.Login();
            return true;
        }
        catch (BackendProfileMigrationRequiredException) when (mayMigrate)
        {
            // False means only that a migration is due; other errors leave as exceptions, so the
            // loop never repeats a login that failed for another reason.
            return false;
        }
    }

    static async Task ShowMigrationChanges(string[] changes)
    {
        var window = Managers.Windows.Show<MigrationChangesWindow>();
        // The next attempt waits until the player is through with the messages.
        await window.ShowMessages(changes);
        Managers.Windows.Hide(window);
    }

    /// <summary>An account with progress on a device that has never played: perhaps the player wants to begin anew.</summary>
    async Task OfferEmptyProfile()
    {
        var preferences = PlayerPreferencesSingleton.Instance;
        // A new profile has nothing to leave behind, and a device with loaded data has been played
        // on, so in both cases the question is settled without asking.
        if (Managers.Profiles.Current!.IsNew || preferences.IsAnyDataLoaded)
            preferences.NeverLoggedIn.Value = false;
        if (!preferences.NeverLoggedIn.Value)
            return;
        if (await Managers.Dialogs.OfferEmptyProfile() == ProfileMergeAction.MergeUsingNew)
        {
            try
            {
                // The device is forgotten before the flag is cleared: if this fails, the flag
                // stays set and the next login can ask again.
                await Credential.DeviceForget(cancellationToken);
            }
            catch (Exception error) when (!Passes(error))
            {
                throw LoginFailure.Of(error);
            }
            preferences.NeverLoggedIn.Value = false;
            // Thrown as a cancellation, which passes every filter here and so ends this login
            // without an error text.
            throw new OperationCanceledException("The next start signs in to a new account");
        }
        preferences.NeverLoggedIn.Value = false;
    }

    /// <summary>Puts profile and configuration into force and leads on.</summary>
    async Task Enter(IProgress<float>? step, bool isNewLogin)
    {
        try
        {
            var (player, profile) = (Managers.Player, Managers.Profiles.Current!);
            // The clocks of the career before may still run, and their time is that career's.
            player.PlayerStatsModel.EndPlayingTime();
            player.PlayerStatsModel.EndTuningTime();
            // From here on the order matters: the old clocks have stopped, then preferences and
            // player change over to this profile, and only then does CountPlayingTime start a
            // clock, which so counts for the new career.
            PlayerPreferencesSingleton.Instance.UseProfile(profile.ID);
            player.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
            player.ApplyProfile(profile, Managers.Profiles.CancellationToken);
            Store.Store.Open(Services.ServiceContainer);
            CountPlayingTime(player.PlayerStatsModel);
            Debug.CreateButtonToLaunchLevels(ConfigManager.Config);
            await SignInSilently();
            if (isNewLogin)
                await SignInFlow.OfferWayOutOfTutorial(cancellationToken);
            step?.Report(1);
            await Platform.Loop.NextFrame();
            await Platform.Loop.NextFrame();
            // The two waits above take no token, so a restart during them is noticed only here;
            // without the check LeadOn would still send the player on.
            cancellationToken.ThrowIfCancellationRequested();
            LeadOn(profile.IsNew);
        }
        catch (Exception error) when (!Passes(error))
        {
            throw LoginFailure.Of(error);
        }
    }

    /// <summary>The game goes on whether or not anybody is signed in.</summary>
    async Task SignInSilently()
    {
        // Cancelled by the login's own token or by the timer, whichever comes first. Both calls
        // below share the one time limit, so a slow sign-in leaves less of it for linking.
        using var wait = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
        using var timeOut = Observable.Timer(TimeSpan.FromSeconds(SignInButtonsHelper.LinkTimeoutSec), Platform.Clock.RealTime)
            .Subscribe(_ => wait.Cancel());
        await Services.Social.AuthenticateAsync(isInitial: true, wait.Token);
        await SignInFlow.LinkNewCareer(wait.Token);
    }

    static void LeadOn(bool isNewPlayer)
    {
        var tutorial = Managers.Tutorial;
        // The first race goes before everything else. After that, only a new player whose tutorial
        // is not at the truck purchase goes to the store; a new player at that step and a
        // returning one both reach the main menu.
        if (tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceInitial))
        {
            tutorial.CreateAndSelectPlayerCar();
            PlayerPreferencesSingleton.Instance.FirstPlace.Value = tutorial.InitialRace.LevelInfo.SceneName;
            MainEventsHelper.ToGame(tutorial.InitialRace);
        }
        // The tutorial wants to sell the first truck itself.
        else if (isNewPlayer && !tutorial.IsStepActive(TutorialGlobalStepsEnum.TruckBuy))
            MainEventsHelper.ToStore();
        else
            MainEventsHelper.ToMainMenu();
    }

    static void CountPlayingTime(PlayerStatsModel statistics)
    {
        statistics.StartPlayingTime();
        // Without a game manager the clock still runs, but no pause or quit will stop it.
        if (GameManager.Instance is not { } game)
            return;
        // Each login brings at most one listener.
        game.ApplicationPaused -= statistics.EndPlayingTime;
        // Delegates for the same method of the same object are equal, so the removal above finds
        // the listener of an earlier login, and does nothing at the first.
        game.ApplicationPaused += statistics.EndPlayingTime;
        game.ApplicationQuited -= statistics.EndPlayingTime;
        game.ApplicationQuited += statistics.EndPlayingTime;
        game.ApplicationResumed -= statistics.StartPlayingTime;
        // Together with the pause listener this leaves the time away from the game out of the
        // count.
        game.ApplicationResumed += statistics.StartPlayingTime;
    }
}
