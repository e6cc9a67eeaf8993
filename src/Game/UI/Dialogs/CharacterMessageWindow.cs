/*
 * Gives true for the positive button and for the back key, and false for the negative button.
 */
namespace Drayline.UI.Windows;

/// <summary>Tells something; the back key agrees.</summary>
public sealed class CharacterMessageWindow : InteractiveCharacterWindow<bool>
{
    protected override bool PositiveButtonAnswer => true;
    protected override bool NegativeButtonAnswer => false;
    protected override bool HardwareBackButtonAnswer => true;
}
