/*
 * Fills one text with the translated count, passing both numbers on as they come, unchecked.
 */
using Velmora.Engine.UI;

namespace Drayline.UI.Components;

/// <summary>"2 of 5", without a bar.</summary>
public sealed class UIRaceBarProgress : Component
{
    Text _text = null!;

    public void SetProgress(int completed, int total) => _text.Text = Translation.Text("Labels/CountOf", completed, total);
}
