/*
 * Gives the base opener dialog priority, Durir as its character and an empty list of introducing
 * windows.
 */
using Drayline.Config;

namespace Drayline.UI;

/// <summary>Any reward, without a word before it.</summary>
public sealed class RewardOpener(IWindowManager windowManager) : AbstractChestOpener(windowManager)
{
    protected override WindowPriority WindowPriority => WindowPriority.Dialogs;
    protected override Characters.Type? CharacterType => Characters.Type.Durir;
    protected override IEnumerable<CharacterWindow> Introduction() => [];
}
