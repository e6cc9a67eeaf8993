/*
 * Gives true for the positive button, and false for both the negative button and the back key.
 */
namespace Drayline.UI.Windows;

/// <summary>Asks something; the back key declines.</summary>
public class CharacterQuestionWindow : InteractiveCharacterWindow<bool>
{
    protected override bool PositiveButtonAnswer => true;
    protected override bool NegativeButtonAnswer => false;
    protected override bool HardwareBackButtonAnswer => false;
}
