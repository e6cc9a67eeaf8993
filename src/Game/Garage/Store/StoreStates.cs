using Drayline.Core.Events;

namespace Drayline.Core.States;

/// <summary>The showroom of the truck store.</summary>
public sealed class MainStoreState() : MainNestedState("MainStore");

public sealed class StoreState() : ComingState("Store")
{
    protected override void _Leave() => MainEventsHelper.ToMainMenu();
}
