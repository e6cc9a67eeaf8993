/*
 * Fills NotEnoughWindow with gold buttons and the gold text style.
 */
namespace Drayline.UI.Windows;

public sealed class NotEnoughGoldWindow : NotEnoughWindow<ButtonGold>
{
    protected override string Format(int amount) => TextMeshStyles.GoldStyle(amount);
}
