using Drayline.UI.Transitions;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Done when the screen is black. Nothing in the game uses it today.</summary>
public sealed class FadeInState() : DraylineState("Fade In State")
{
    protected override async void _OnEnterInternal()
    {
        base._OnEnterInternal();
        await Managers.Windows.ShowAsync<FadeWindow>(WindowTransitionsAsync.FadeWithoutBlock);
        Finish();
    }
}
