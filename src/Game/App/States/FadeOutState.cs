using Drayline.UI.Transitions;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Done when the black is gone again. Nothing in the game uses it today.</summary>
public sealed class FadeOutState() : DraylineState("Fade Out State")
{
    protected override async void _OnEnterInternal()
    {
        base._OnEnterInternal();
        await Managers.Windows.HideAsync<FadeWindow>(WindowTransitionsAsync.FadeWithoutBlock);
        Finish();
    }
}
