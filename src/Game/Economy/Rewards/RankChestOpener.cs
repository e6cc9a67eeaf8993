/*
 * Sets the base opener to dialog priority and names two introducing windows in order: progress to
 * the rank, then the rank.
 */
using Drayline.UI.Windows;

namespace Drayline.UI;

/// <summary>What a new rank brings.</summary>
public sealed class RankChestOpener(IWindowManager windowManager) : AbstractChestOpener(windowManager)
{
    protected override WindowPriority WindowPriority => WindowPriority.Dialogs;

    protected override IEnumerable<CharacterWindow> Introduction() =>
        [Window<CharacterProgressToNewRankWindow>(), Window<CharacterNewRankWindow>()];
}
