/*
 * Garage state of the mailbox. It hands the window the letter from DraylineBlackboard before the
 * base entry, and LettersForceReturnToHome makes the back button lead to the home menu.
 */
using Drayline.Core.Events;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class MailWindowState() : AbstractGarageState<MailWindow>("MailWindowState", MailWindow.TopPanelParts, isPreviousState: true)
{
    protected override Action? BackButtonAction => DraylineBlackboard.LettersForceReturnToHome ? MenuEventHelper.ShowHomeMenu : base.BackButtonAction;

    protected override void _OnEnterInternal()
    {
        Managers.Windows.GetWindow<MailWindow>().LetterToShow = DraylineBlackboard.LetterToShow;
        base._OnEnterInternal();
    }
}
