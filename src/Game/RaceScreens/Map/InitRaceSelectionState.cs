using Drayline.UI;

namespace Drayline.Core.States;

/// <summary>Waits until the map has shown what is new.</summary>
public sealed class InitRaceSelectionState() : AbstractRaceSelectionState("InitRaceSelectionState")
{
    protected override async void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var window = Managers.Windows.GetWindow<RaceSelectionWindow>();
        await Platform.Loop.Until(() => !window.Alive() || window.IsActivated);
        Finish();
    }
}
