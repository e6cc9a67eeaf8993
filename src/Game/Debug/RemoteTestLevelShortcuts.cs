using Drayline.Debugging;
using Drayline.UI;
using Velmora.Engine.UI;

namespace Drayline.Core;

/// <summary>Buttons above everything by which a program outside starts a race on any track.</summary>
public sealed class RemoteTestLevelShortcuts : Component
{
    // Units of the canvas. Small, so that they lie over nothing else that a program wants to press.
    const float Distance = 16, Width = 84;
    const int SortOrder = 28000;

    readonly List<UIButton> _levelButtons = [];
    IDisposable? _subscription;

    /// <summary>On the left edge of its own canvas. It needs the configuration.</summary>
    public static RemoteTestLevelShortcuts Create(Transform parent)
    {
        var canvas = new SceneObject("TestShortcuts", parent, transform: new RectTransform()).Add<Canvas>();
        canvas.SortOrder = SortOrder;
        var place = new RectTransform();
        var shortcuts = new SceneObject("Levels", canvas.Transform, transform: place).Add<RemoteTestLevelShortcuts>();
        (place.Left, place.CentreY, place.Width, place.Height) = (0, 0, Width, 0);
        return shortcuts;
    }

    protected override void OnWake() => _subscription = PlayerPreferencesSingleton.Instance.RemoteTestEnabled.Subscribe(isOn => Enabled = isOn);

    protected override void OnEnable()
    {
        var levels = ConfigManager.Config.Levels;
        foreach (var sceneName in levels.Select(static info => info.SceneName))
        {
            var button = new SceneObject("RemoteTest_StartLevel_" + sceneName, Transform, active: false, new RectTransform()).Add<UIButton>();
            (button.Style, button.Text, button.TextSize, button.TakesFocus) = ("bare", sceneName, 11, false);
            button.RectTransform.Size = new(Width, Distance - 1);
            button.RectTransform.LocalPosition = new(0, (-levels.Count / 2f + _levelButtons.Count) * Distance, 0);
            button.OnClick.AddListener(_ => DebugLevels.Start(DebugLevels.Create(sceneName, ConfigManager.Config)));
            button.Object.ActiveSelf = true;
            _levelButtons.Add(button);
        }
    }

    protected override void OnDisable()
    {
        _levelButtons.ForEach(static button => button.Object.Destroy());
        _levelButtons.Clear();
    }

    protected override void OnDestroy() => _subscription?.Dispose();
}
