/*
 * Lets the player type a name, checks it at each change and sends it to the backend. OnActivate
 * picks the free or the gold button, depending on whether there is a name already. Text from the
 * field goes through InputFieldValue, which colours it, picks a hint and switches the buttons. The
 * chosen button calls FinishChange, which checks for profanity and gold, hides the window and only
 * then sends the request. Cancelling takes the same method with an empty name.
 */
using Drayline.Config;
using Drayline.Names;
using Drayline.Server;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;
using Velmora.Services;

namespace Drayline.UI.Dialogs;

/// <summary>Chet asks for the name on the player's door. The first one is free.</summary>
public sealed class ChangeNameWindow : CharacterWindow
{
    /// <summary>Nothing in the game uses it today.</summary>
    public const string NicknameLengthFilter = NicknameRules.LengthFilter;
    /// <summary>Nothing in the game uses it today.</summary>
    public const string NicknameCharFilter = NicknameRules.CharFilter;

    static readonly Colour _red = new(1, 0, 0, 1);

    InputField _inputFieldEditable = null!;
    Text _inputFieldVisible = null!;
    UIButton _buttonCancel = null!, _buttonChangeForFree = null!, _buttonChangeForGold = null!;
    Amount _price = null!;
    CanvasGroup _buttonChangeGroup = null!;
    SceneObject _labelRequiredLength = null!, _labelIncorrectLength = null!, _labelIncorrectSymbol = null!, _labelIncorrectName = null!,
        _labelNoLetters = null!;

    /// <summary>What is typed. Setting it shows what is wrong with it.</summary>
    public string InputFieldValue
    {
        get;
        set
        {
            field = value;
            var (hasLength, hasSymbols) = (NicknameRules.HasRightLength(value), value.All(NicknameRules.IsAllowed));
            // The field is written only if it differs, as when the value is set from code; while
            // typing it already holds this text.
            if (_inputFieldEditable.Text != value)
                _inputFieldEditable.SetWithoutNotice(value);
            _inputFieldVisible.Text = string.Concat(value.Select(static letter => NicknameRules.IsAllowed(letter)
                ? TextMeshStyles.Plain($"{letter}")
                : TextMeshStyles.Color($"{letter}", _red)));
            // One hint at a time, and a forbidden symbol comes first: a name that also has the
            // wrong length shows only the symbol hint.
            ShowHint(!hasSymbols ? _labelIncorrectSymbol : !hasLength ? _labelIncorrectLength
                : !NicknameRules.CanBeSeen(value) ? _labelNoLetters : null);
            // The current name does not count as a change, so the buttons are off when the window
            // opens.
            ChangeButtonInteractivity = NicknameRules.IsName(value) && value != Nickname;
        }
    } = "";

    public bool ChangeButtonInteractivity
    {
        set
        {
            _buttonChangeGroup.BlocksPointer = _buttonChangeGroup.Interactable = value;
            _buttonChangeForFree.Interactable = _buttonChangeForGold.Interactable = value;
        }
    }

    /// <summary>
    /// Empty without a profile, which OnActivate treats like a player who has no name yet.
    /// </summary>
    static string Nickname => Managers.Profiles.Current?.Nickname ?? "";

    public void ChangeName()
    {
        SetCharacter(Characters.Type.Chet);
        _manager.Show(this);
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        // Decided once for this showing; the visible button, the submit key and the paid argument
        // all follow from it.
        var isPaid = Nickname.Length > 0;
        var change = isPaid ? _buttonChangeForGold : _buttonChangeForFree;
        (_buttonChangeForGold.Object.ActiveSelf, _buttonChangeForFree.Object.ActiveSelf) = (isPaid, !isPaid);
        _price.Text = $"{ConfigManager.AdditionalConfig.Globals.NicknameChangeGold}";
        // Comes before the hint below, because the setter shows a hint of its own that would
        // replace it.
        InputFieldValue = Nickname;
        if (!isPaid)
            ShowHint(_labelRequiredLength);

        Bind(_inputFieldEditable.WhenChanged(), text => InputFieldValue = text);
        Bind(_inputFieldEditable.WhenSubmitted(), _ =>
        {
            // Return ends the writing, which must go on if the name will not do.
            _inputFieldEditable.Submit();
            change.Submit();
        });
        OnClick(_buttonCancel, Cancel);
        OnClick(change, () => FinishChange(InputFieldValue, isPaid));
        _inputFieldEditable.Submit();
    }

    public override bool OnBackKey()
    {
        Cancel().RunLogged();
        return true;
    }

    /// <param name="nickname">Empty closes the window.</param>
    public async Task FinishChange(string nickname, bool paid)
    {
        // An empty name is a cancel and skips this check. A refused name leaves the window open,
        // all in red, until the text changes again.
        if (nickname.Length > 0 && !ProfanityCheck.isNickNameAcceptable(nickname))
        {
            ShowHint(_labelIncorrectName);
            _inputFieldVisible.Text = TextMeshStyles.Color(TextMeshStyles.Plain(nickname), _red);
            return;
        }
        // A free change needs no gold. This wait comes before hiding, so that a player who cannot
        // pay keeps the window and the typed name.
        if (nickname.Length > 0 && paid && !await CanPay())
            return;
        // Hidden before the request, so the window stays closed even if the backend refuses.
        _manager.Hide(this);
        if (nickname.Length == 0)
            return;
        if (paid)
            UISounds.Play(SoundsEnum.ClickBuy);
        // Holds until the method ends, and so covers the whole request, whether it succeeds or
        // throws.
        using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        try
        {
            await Backend.ChangeNickname(nickname, paid);
            Logger.Log("New player name: " + nickname);
        }
        catch (InvalidOperationException)
        {
            // The player has read the backend's reason.
            Logger.LogWarning("The name was not changed");
        }
    }

    /// <summary>
    /// The empty name returns right after hiding, before sound and request, so nothing is paid
    /// despite the argument.
    /// </summary>
    Task Cancel() => FinishChange("", paid: true);

    async Task<bool> CanPay()
    {
        // A result above zero is the gold that is missing, and the store window is told that
        // amount.
        if (Managers.Currency.NotEnoughGoldToChangeName() is > 0 and var missing)
        {
            // Keys are meant for the window above now.
            Platform.Ui.Focus.Current = null;
            await Managers.Store.ShowNotEnoughWindowAsync(forGold: true, missing);
        }
        // Asked again, since the player may have got gold in the other window, or this one may
        // have gone during the wait.
        return this.Alive() && IsShowing && Managers.Currency.NotEnoughGoldToChangeName() <= 0;
    }

    /// <summary>
    /// Null matches no label and so hides them all.
    /// </summary>
    void ShowHint(SceneObject? hint)
    {
        foreach (var label in new[] { _labelRequiredLength, _labelIncorrectLength, _labelIncorrectSymbol, _labelIncorrectName, _labelNoLetters })
            label.ActiveSelf = label == hint;
    }
}
