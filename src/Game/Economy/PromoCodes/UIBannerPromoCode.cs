/*
 * Takes a promo code and redeems it. Typing switches the submit button by the pattern, and both
 * that button and the field's own submit event lead to Submit. Submit runs one request at a time,
 * then opens the mail window on a letter or shows a message without one. What OnEnable binds, the
 * cancellation token included, ends in OnDisable.
 */
using System.Text.RegularExpressions;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Dialogs;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The form for a promo code. A good code opens the mailbox at its letter.</summary>
public sealed partial class UIBannerPromoCode : Component
{
    readonly ILogger _logger = LoggingService.GetLogger<UIBannerPromoCode>();
    readonly CompositeDisposable _bindings = [];

    InputField _inputField = null!;
    UIButton _buttonSubmit = null!, _buttonCancel = null!;
    bool _isSending;

    /// <summary>Without one the form has no button to cancel.</summary>
    public Action? CancelAction
    {
        private get;
        set
        {
            field = value;
            _buttonCancel.Object.ActiveSelf = value is not null;
        }
    }

    /// <summary>Blanks around it come with most pasted codes.</summary>
    string Code => _inputField.Text.Trim();

    public void BeginTyping() => Platform.Ui.Focus.Current = _inputField;

    protected override void OnEnable()
    {
        // Clearing the bindings disposes this and so cancels the token of a request still under
        // way.
        var token = new CancellationDisposable().AddTo(_bindings).Token;
        _inputField.Text = "";
        _buttonSubmit.Interactable = false;
        _inputField.WhenChanged().Subscribe(_ => _buttonSubmit.Interactable = WellFormed().IsMatch(Code)).AddTo(_bindings);
        _inputField.WhenSubmitted().Subscribe(_ => Submit(token).RunLogged()).AddTo(_bindings);
        _buttonSubmit.WhenClicked(() => Submit(token)).AddTo(_bindings);
        _buttonCancel.WhenClicked(() => CancelAction?.Invoke()).AddTo(_bindings);
    }

    protected override void OnDisable()
    {
        // Clear keeps the collection usable for the next OnEnable, which Dispose would not.
        _bindings.Clear();
        CancelAction = null;
    }

    async Task Submit(CancellationToken token)
    {
        // The field's submit event does not pass through the button, so the pattern is checked
        // again here.
        if (_isSending || !WellFormed().IsMatch(Code))
            return;
        _isSending = true;
        try
        {
            if (await Redeem(token) is { } letter)
            {
                _logger.Log("Promo code redeem succeed");
                MenuEventHelper.ShowMailWindow(letter, forceReturnToHome: true);
                return;
            }
            _logger.LogWarning("Promo code redeem failed");
            await Managers.Dialogs.ShowCharacterMessageWindow(new InvalidPromoCodeMessage());
            // Most wrong codes lack or have a letter.
            if (!token.IsCancellationRequested)
                BeginTyping();
        }
        finally
        {
            // Reset in finally, as an exception would otherwise leave the form refusing each later
            // code.
            _isSending = false;
        }
    }

    async Task<ILetter?> Redeem(CancellationToken token)
    {
        // Released when this method ends, so before Submit opens the mail window or the message.
        using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        // Sent without outer blanks and in capitals: " abcd12345 " goes out as "ABCD12345".
        return await Managers.Player.PromoCodesModel.RedeemCodeAsync(Code.ToUpperInvariant(), token);
    }

    /// <summary>
    /// The whole text must be 9 or 10 Latin letters or digits: ABCD12345 passes, ABCD1234 does not.
    /// Unlike $, \z also refuses a line break at the end.
    /// </summary>
    [GeneratedRegex(@"\A[a-zA-Z0-9]{9,10}\z")]
    private static partial Regex WellFormed();
}
