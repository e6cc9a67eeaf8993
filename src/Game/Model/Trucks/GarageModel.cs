using Drayline.Config;

namespace Drayline.MVVM.Models;

/// <summary>A garage of up to three trucks, linked to its neighbours.</summary>
public sealed class GarageModel : IModel
{
    public const int GARAGE_MAX_SPOT_COUNT = 3;

    public GarageModel(int index, GarageModel? prevGarageModel)
    {
        Index = index;
        PreviousGarageModel = prevGarageModel;
        if (prevGarageModel is not null)
            prevGarageModel.NextGarageModel = this;
        IsFull = Cars.ObserveCount.Select(static count => count >= GARAGE_MAX_SPOT_COUNT).ToReadOnlyReactiveProperty();
        IsEmpty = Cars.ObserveCount.Select(static count => count == 0).ToReadOnlyReactiveProperty();
    }

    public int Index { get; }

    public ReactiveList<CarModel> Cars { get; } = new();

    public ReadOnlyReactiveProperty<bool> IsFull { get; }

    public ReadOnlyReactiveProperty<bool> IsEmpty { get; }

    public GarageModel? PreviousGarageModel { get; }

    public GarageModel? NextGarageModel { get; private set; }

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig) => Cars.Clear();

    /// <summary>Takes this garage out of the chain. Only the last one is ever removed.</summary>
    internal void Unlink()
    {
        if (PreviousGarageModel is not null)
            PreviousGarageModel.NextGarageModel = null;
    }
}
