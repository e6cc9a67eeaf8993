using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Velmora.UI.Helpers;

/// <summary>
/// For a column that grows at its end: glides there when asked, and keeps the neighbours of the keyboard's focus in sight, so that
/// the arrows can reach them.
/// </summary>
public sealed class ScrollToNewest : Component
{
    const float Duration = 0.5f;

    Tween? _tween;
    Control? _focused;
    bool _isAsked;

    ScrollRect Area => Get<ScrollRect>() ?? throw new InvalidOperationException("A ScrollToNewest needs a ScrollRect on its object.");

    /// <summary>In the next frame, when the new line has its place.</summary>
    public void Scroll() => _isAsked = true;

    protected override void OnUpdate()
    {
        if (_isAsked)
        {
            _isAsked = false;
            GlideToEnd();
        }
        var focus = Platform.Ui.Focus;
        if (focus.Current == _focused)
            return;
        _focused = focus.Current;
        if (focus.IsShown && _focused?.Transform is { } line && line.Parent == Area.Content)
            ShowNeighbours(line);
    }

    protected override void OnDisable() => _tween?.Kill();

    void GlideToEnd()
    {
        LayoutQueue.Force(Area.Content!);
        if (Area.Content!.Height <= Area.Viewport.Height)
            return;
        _tween?.Kill();
        _tween = Area.ScrollTo(default, Duration);
    }

    void ShowNeighbours(Transform line)
    {
        var lines = line.Parent!.Children.Where(static child => child.Object.ActiveSelf).Cast<RectTransform>().ToList();
        var place = lines.IndexOf((RectTransform)line);
        Area.Show(lines[Math.Max(place - 1, 0)]);
        Area.Show(lines[Math.Min(place + 1, lines.Count - 1)]);
    }
}
