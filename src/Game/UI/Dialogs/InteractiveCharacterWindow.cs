using Drayline.Config;
using Drayline.UI.Dialogs;
using Drayline.UI.Transitions;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A character says something and the player answers. Whoever asked hides the window afterwards.</summary>
public abstract class InteractiveCharacterWindow<T> : CharacterWindow
{
    UIButton? _buttonConfirm = null, _buttonCancel = null;
    Localized? _localizedHeader = null, _localizedMessage = null;
    Message? _message;

    public ConfirmationTask<T> ConfirmationTask { get; } = new();
    public Message Message { get => _message ??= new(); set => _message = value; }
    public override bool DisableMultiTouchOnShow => false;

    /// <summary>Whoever asks from a higher layer names it, or the keys would go to the window there.</summary>
    public override WindowPriority Priority { get; set; } = WindowPriority.Dialogs;

    /// <summary>A dialog on any layer.</summary>
    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowDialog;

    protected abstract T PositiveButtonAnswer { get; }
    protected abstract T NegativeButtonAnswer { get; }
    protected abstract T HardwareBackButtonAnswer { get; }

    public Task<T> ShowMessage(Message message, WindowPriority? priority = null)
    {
        Message = message;
        SetCharacter(message.Character);
        _manager.Show(this, WindowTransitions.InstantFadeWithoutBlock, priority ?? WindowPriority.Dialogs);
        return ConfirmationTask.StartAsync();
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        Bind(_buttonConfirm, Message.AnswerPositive, () => PositiveButtonAnswer);
        Bind(_buttonCancel, Message.AnswerNegative, () => NegativeButtonAnswer);
        if (_localizedMessage != null)
        {
            _localizedMessage.SetParameters();
            foreach (var (name, value) in Message.Params)
                _localizedMessage.SetParameter(name, value);
            _localizedMessage.Term = Message.Term;
        }
        if (_localizedHeader != null)
        {
            // A text without a term keeps its last words.
            _localizedHeader.Object.ActiveSelf = Message.Header.Length > 0;
            _localizedHeader.Term = Message.Header;
        }

        void Bind(UIButton? button, string caption, Func<T> answer)
        {
            if (button == null)
                return;
            button.Text = caption;
            OnClick(button, () => ConfirmationTask.Finish(answer()));
        }
    }

    /// <summary>A question that is cleared away has been declined.</summary>
    protected override void OnDeactivate()
    {
        base.OnDeactivate();
        if (ConfirmationTask.IsRunning)
            ConfirmationTask.Finish(HardwareBackButtonAnswer);
    }

    public override bool OnBackKey()
    {
        ConfirmationTask.Finish(HardwareBackButtonAnswer);
        return true;
    }
}
