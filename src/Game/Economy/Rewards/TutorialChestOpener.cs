using Drayline.Config;

namespace Drayline.UI;

/// <summary>The money with which a new player begins, shown as a chest.</summary>
public sealed class TutorialChestOpener(IWindowManager windowManager) : AbstractChestOpener(windowManager)
{
    protected override WindowPriority WindowPriority => WindowPriority.Dialogs;
    protected override Characters.Type? CharacterType => null;
    protected override IEnumerable<CharacterWindow> Introduction() => [];
}
