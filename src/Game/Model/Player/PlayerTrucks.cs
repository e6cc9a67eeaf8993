using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>The player's trucks in their garages, and which one is selected.</summary>
sealed class PlayerTrucks
{
    static readonly ILogger _logger = LoggingService.GetLogger<PlayerTrucks>();

    readonly IPlayerModelService _player;
    readonly Value<(CarModel? Car, bool ApplyToProfile)> _request = new((null, false));
    readonly Value<CarModel?> _selected = new(null);

    public PlayerTrucks(IPlayerModelService player)
    {
        this._player = player;
        _request.Subscribe(wish => _selected.Value = wish.Car);
    }

    public ReactiveList<GarageModel> Garages { get; } = new();

    public Value<GarageModel?> SelectedGarage { get; } = new(null);

    public ReadOnlyReactiveProperty<CarModel?> Selected => _selected;

    /// <summary>What was asked for last. The flag says whether the backend shall hear of it.</summary>
    public ReadOnlyReactiveProperty<(CarModel? Car, bool ApplyToProfile)> Request => _request;

    public IEnumerable<CarModel> All => Garages.SelectMany(static garage => garage.Cars);

    public int Count => Garages.Sum(static garage => garage.Cars.Count);

    public GarageModel? FirstNotFullGarageModel => Garages.FirstOrDefault(static garage => !garage.IsFull.Value);

    public GarageModel? FirstEmptyGarageModel => Garages.FirstOrDefault(static garage => garage.IsEmpty.Value);

    public void Clear()
    {
        _request.Value = (null, false);
        SelectedGarage.Value = null;
        foreach (var car in All)
            car.Dispose();
        Garages.Clear();
    }

    public CarModel? Find(string? tuid) => All.FirstOrDefault(
        car => string.Equals(car.TruckServerData?.TUID ?? "", tuid ?? "", StringComparison.OrdinalIgnoreCase));

    /// <summary>The backend never hears of a truck that is on its way: it would refuse, and the game would start again.</summary>
    public void Select(CarModel? car, bool applyToProfile) => _request.Value = (car, applyToProfile && (car is null || IsHere(car)));

    public CarModel? GetOrAdd(TruckServerData? truck, bool select, bool isNew)
    {
        if (truck is null)
            return null;
        var car = Find(truck.TUID) ?? Create(truck, isNew);
        if (car is not null && select)
            Select(car, applyToProfile: true);
        return car;
    }

    public void ShowGarageOfSelected() =>
        SelectedGarage.Value = Garages.FirstOrDefault(garage => _selected.Value is { } car && garage.Cars.Contains(car));

    /// <summary>Tells every truck which parts on the shelf suit it.</summary>
    public void ApplyShelf(IEnumerable<InventoryItemModel> parts)
    {
        var shelf = new PartsShelf(parts);
        foreach (var car in All)
            car.ApplyShelf(shelf);
    }

    /// <summary>Takes a truck away and lets the later ones move up. False when it stands in no garage.</summary>
    public bool Remove(CarModel car)
    {
        var home = Garages.FirstOrDefault(garage => garage.Cars.Contains(car));
        if (home is null)
            return false;

        var touched = Garages.Skip(Garages.IndexOf(home)).ToList();
        var wasSelected = _selected.Value == car;
        var moving = touched.SelectMany(static garage => garage.Cars).SkipWhile(other => other != car).Skip(1).ToList();
        var staying = home.Cars.TakeWhile(other => other != car).ToList();
        foreach (var garage in touched)
            garage.Cars.Clear();
        foreach (var other in staying)
            home.Cars.Add(other);
        foreach (var other in moving)
        {
            other.Index.Value--;
            other.TruckServerData!.Index--;
            FirstNotFullGarageModel!.Cars.Add(other);
        }

        if (wasSelected)
        {
            // The truck that moved into the gap, else the nearest before it.
            var next = moving.Find(IsHere) ?? staying.FindLast(IsHere) ?? All.LastOrDefault(IsHere);
            Select(next, applyToProfile: true);
        }
        if (FirstEmptyGarageModel is { } empty)
        {
            empty.Unlink();
            Garages.Remove(empty);
        }
        ShowGarageOfSelected();
        car.Dispose();
        return true;
    }

    /// <summary>One that is here goes before those that are on their way.</summary>
    public static CarModel? FirstOf(IEnumerable<CarModel> cars) => cars.OrderByDescending(IsHere).FirstOrDefault();

    static bool IsHere(CarModel car) => car.TruckServerData.IsHere();

    CarModel? Create(TruckServerData truck, bool isNew)
    {
        var config = ConfigManager.Config;
        var additionalConfig = ConfigManager.AdditionalConfig;
        if (!config.Cars.TryGetValue(truck.ConfigKey ?? "", out var info) || info is null)
        {
            _logger.LogForced($"The player's truck {truck.TUID} is a '{truck.ConfigKey}', which the configuration does not know. It stays out of the garage");
            return null;
        }

        truck.Index = Count;
        var car = new CarModel(_player, truck, info, isNew);
        car.ApplyConfig(config, additionalConfig);
        car.RefreshPerformance();

        var garage = FirstNotFullGarageModel;
        if (garage is null)
        {
            garage = new GarageModel(Garages.Count, Garages.LastOrDefault());
            garage.ApplyConfig(config, additionalConfig);
            Garages.Add(garage);
        }
        garage.Cars.Add(car);
        return car;
    }
}
