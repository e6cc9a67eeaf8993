using System.Numerics;
using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The bar of the login and of every way between two places.</summary>
public sealed class LoadingWindow : Window
{
    const int TipCount = 10;

    Image? _progressBarImage = null;
    Text? _percent = null, _tip = null;
    UIButton _buttonHelpShift = null!;

    // It stays up while everything else is cleared away.
    public LoadingWindow() => IsUndestroyable = true;

    public override WindowPriority Priority { get; set; } = WindowPriority.Loading;
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    protected override void OnActivate()
    {
        base.OnActivate();
        if (_tip.Alive())
            _tip.Term = $"Tips/{Rand.Next(TipCount) + 1}";
        OnClick(_buttonHelpShift, HelpShiftClicked);
    }

    /// <summary>A fade or a dialog above this window wants all its frames.</summary>
    protected override void OnUpdate() =>
        Platform.Loop.IsHurried = !IsLeaving && CanvasGroup is null or { Alpha: 1 } && _manager.LastWindow.CurrentValue == this;

    protected override void OnDeactivate()
    {
        Platform.Loop.IsHurried = false;
        base.OnDeactivate();
    }

    public void HelpShiftClicked() => HelpshiftComponent.Instance.onShowFAQClick();

    /// <param name="progress">0 to 1.</param>
    public void SetProgress(float progress)
    {
        if (_progressBarImage.Alive())
            _progressBarImage.RectTransform.AnchorMax = new Vector2(progress, 1);
        if (_percent.Alive())
            _percent.Text = $"{progress * 100:0}%";
    }
}
