/*
 * Leads to the paint window by its menu event; SampleWindows finds this class by reflection.
 */
using Drayline.Core.Events;

namespace Drayline.Debugging;

sealed class CustomizationSamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new() { ["CustomizationWindow"] = Do(MenuEventHelper.ShowPaints) };
}
