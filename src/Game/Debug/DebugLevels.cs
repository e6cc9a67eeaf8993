using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Velmora.Engine.Device;

namespace Drayline.Debugging;

/// <summary>Races that testers can start at any moment, on every track.</summary>
public static class DebugLevels
{
    const string Category = "All scenes";

    static readonly PerHost<List<ConsoleOption>> _options = new(static () => []);

    /// <summary>Puts a button for each track into the developers' console, in place of those before.</summary>
    public static void CreateLaunchScenesButtons(Config.Config config)
    {
        if (Platform.Console is not { } console)
            return;
        _options.Value.ForEach(console.Remove);
        _options.Value.Clear();
        foreach (var info in config.Levels)
        {
            var option = new ConsoleOption(Category, info.SceneName) { Call = () => Launch(info.SceneName, config) };
            console.Add(option);
            _options.Value.Add(option);
        }
    }

    static ConsoleAnswer Launch(string sceneName, Config.Config config)
    {
        // The buttons of the last login stay during the next one.
        if (!Managers.Player.IsProfileApplied.CurrentValue)
            return DebugOptions.NotSignedIn;
        Start(Create(sceneName, config));
        Platform.Console?.IsShown = false;
        return ConsoleAnswer.Done;
    }

    /// <summary>A race that costs and pays nothing, against the first truck of the configuration.</summary>
    public static LevelModel Create(string sceneName, Config.Config config)
    {
        var (key, truck) = config.Cars.First();
        var opponent = new CarModel(key, key, truck, isNew: false, stars: 1);
        var level = new LevelModel(
            sceneName, config.Levels.Find(info => info.SceneName == sceneName) ?? new LevelInfo { SceneName = sceneName }, opponent,
            LevelTypeEnum.NotSet)
        {
            IsTruckNightLightsOn = config.IsTruckNightLightsOnLevel(sceneName),
        };
        level.ApplyConfig(config, ConfigManager.AdditionalConfig);
        return level;
    }

    /// <summary>From whatever the game shows, a race or not.</summary>
    public static void Start(LevelModel level)
    {
        if (Managers.Player.SelectedCarModel.CurrentValue is null)
        {
            if (Managers.Player.Trucks.FirstOrDefault() is { } own)
                Managers.Player.SelectCar(own, applyToProfile: false);
            else
                Managers.Tutorial.CreateAndSelectPlayerCar();
        }
        MainEventsHelper.ToGame(level);
        MainEventsHelper.RestartRace(level);
    }
}
