using Drayline.Config;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine.Rendering;

namespace Drayline.Core.States;

/// <summary>The map with the races of all tiers.</summary>
public sealed class RaceSelectionState() : AbstractGarageState<RaceSelectionWindow>(
    "RaceSelectionState", TopPanelState.BackButtonFuelBarFinanceBar | TopPanelState.WindowName)
{
    Camera? _mainCamera;

    protected override void _OnEnterInternal()
    {
        var window = Managers.Windows.GetWindow<RaceSelectionWindow>();
        (window.RaceToOpen, window.TierToOpen) = (DraylineBlackboard.RaceToOpen, DraylineBlackboard.TierToOpen);
        // Whoever comes back from another screen later on finds the map alone.
        (DraylineBlackboard.RaceToOpen, DraylineBlackboard.TierToOpen) = (LevelTypeEnum.NotSet, CarTierEnum.UNKNOWN);
        base._OnEnterInternal();

        // Nothing is seen of the garage, so nothing of it is drawn.
        _mainCamera = Platform.Graphics.MainCamera;
        if (_mainCamera is not null)
            _mainCamera.Enabled = false;
    }

    protected override void _OnExitInternal()
    {
        if (_mainCamera.Alive())
            _mainCamera!.Enabled = true;
        base._OnExitInternal();
    }
}
