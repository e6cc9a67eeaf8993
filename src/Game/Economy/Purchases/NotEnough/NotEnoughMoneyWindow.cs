/*
 * Fills NotEnoughWindow with silver buttons and the cash text style.
 */
namespace Drayline.UI.Windows;

public sealed class NotEnoughMoneyWindow : NotEnoughWindow<ButtonSilver>
{
    protected override string Format(int amount) => TextMeshStyles.CashStyle(amount);
}
