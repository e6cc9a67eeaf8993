using System.Numerics;
using Drayline.MVVM.Models;
using Drayline.UI;

namespace Drayline.Core;

/// <summary>The podium, with the trucks of the first three.</summary>
public sealed class TournamentSceneController : BaseSceneController<TournamentSceneController>
{
    public const int Places = 3;

    /// <summary>Metres from a place of the podium to the front edge of its step, where the bumper stands.</summary>
    const float ToFrontEdge = 1.5f;

    Transform _place = null!;
    readonly List<GarageCarView> _carViews = [];

    /// <summary>Trucks and trailers.</summary>
    public IReadOnlyList<GarageCarView> CarViews => _carViews;

    /// <summary>The winner's first.</summary>
    public IEnumerable<Transform> Spots => Enumerable.Range(0, Places)
        .Select(place => _place.Children.First(point => point.Object.Name == $"GarageCarSpot_{place}"));

    /// <summary>The step of somebody whose truck cannot be shown stays empty.</summary>
    public async Task ShowWinners(TierTournamentModel tournament)
    {
        Clear();
        await Task.WhenAll(tournament.PlayersOrdered.Zip(Spots).Select(async winner =>
        {
            if (winner.First.ReadTruckModel() is not { } truck)
                return;
            await Place(truck, new TruckData(truck).SupportsTrailer ? tournament.CreateTrailer() : null, winner.Second).SuppressThrow();
        }));
    }

    public override Task UnloadResources(IProgress<float>? progress)
    {
        Clear();
        return base.UnloadResources(progress);
    }

    async Task Place(CarModel truck, CarModel? trailer, Transform spot)
    {
        var truckView = await CreateView(truck, spot);
        truckView.Transform.LocalPosition = Vector3.UnitZ * (ToFrontEdge - truckView.LocalBounds.Max.Z);
        if (trailer is not null && await CreateView(trailer, spot) is { CarVisuals: { } pulled } trailerView && truckView.CarVisuals is { } pulling)
        {
            pulled.CoupleTo(pulling);
            trailerView.Transform.Position += pulled.GetTrailerAttachShift(pulling);
        }
    }

    async Task<GarageCarView> CreateView(CarModel model, Transform spot)
    {
        var view = ResourceManager.CreateCarView<GarageCarView>(spot);
        _carViews.Add(view);
        await view.SetCarModelAsync(model);
        return view;
    }

    void Clear()
    {
        _carViews.ForEach(ResourceManager.DestroyCar);
        _carViews.Clear();
    }
}
