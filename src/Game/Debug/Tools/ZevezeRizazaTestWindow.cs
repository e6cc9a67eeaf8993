/*
 * A debug window with three drop-downs, two for looks and one for the track. Its go button builds
 * a debug race, puts the chosen trucks into it, hides the window and starts the race.
 */
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Drayline.UI;
using Velmora.Engine.UI;

namespace Drayline.Debugging;

/// <summary>Starts a race between two trucks of the festival. Both drive alike and differ only in their look.</summary>
public sealed class ZevezeRizazaTestWindow : Window
{
    static readonly string[] _looks =
    [
        "T1_Bulwark", "T1_Marshal_Police", "T1_Pellbrook_1949", "T1_Cardale_1948", "T1_Pumper_Fire", "T1_Ladder_II_Fire",
        "T1_Talvik_Cab", "T1_Fenwick_F-Cab_2018",
    ];

    DropDown _truck1 = null!, _truck2 = null!, _level = null!;
    UIButton _buttonGo = null!, _close = null!;

    public override WindowPriority Priority { get; set; } = WindowPriority.Debug;

    protected override void OnWake()
    {
        _truck1.Options = _truck2.Options = _looks;
        _level.Options = [.. SceneNames.Tracks.Order(StringComparer.Ordinal)];
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_close, () => _manager.Hide(this));
        OnClick(_buttonGo, Go);
    }

    public override bool OnBackKey()
    {
        _manager.Hide(this);
        return true;
    }

    void Go()
    {
        // The level comes with its own racers; both are replaced before the start, so only the
        // track is taken from the choice here.
        var race = DebugLevels.Create(_level.Text, ConfigManager.Config);
        (race.Player, race.Competitor) = (Truck(_truck1.Text), Truck(_truck2.Text));
        _manager.Hide(this);
        DebugLevels.Start(race);
    }

    /// <summary>
    /// Both trucks take the first car of the config, so the look is the only difference. Each call
    /// makes a model of its own, and the config must hold at least one car.
    /// </summary>
    static CarModel Truck(string look)
    {
        var (key, info) = ConfigManager.Config.Cars.First();
        var truck = new CarModel(key, look, info, isNew: false, stars: 1);
        truck.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        return truck;
    }
}
