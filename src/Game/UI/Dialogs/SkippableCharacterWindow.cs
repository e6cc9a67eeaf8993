namespace Drayline.UI;

/// <summary>A character whom the first tap, or the back key, interrupts.</summary>
public abstract class SkippableCharacterWindow : CharacterWindow
{
    CancellationTokenSource? _cancellationTokenSource;

    /// <summary>Cancelled by the tap; a new one stands ready afterwards.</summary>
    public CancellationTokenSource CancellationTokenSource
    {
        get => _cancellationTokenSource ??= new();
        set => _cancellationTokenSource = value;
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        InputManager.SkipPressed.Take(1).Subscribe(_ => Skip()).AddTo(ActivateDisposables);
    }

    void Skip()
    {
        var source = CancellationTokenSource;
        _cancellationTokenSource = null;
        source.Cancel();
        source.Dispose();
    }
}
