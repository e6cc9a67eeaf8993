using Drayline.Config;
using Drayline.UI;
using Velmora.Engine.UI;

namespace Drayline.Debugging;

/// <summary>Says above everything else whose configuration the game runs on.</summary>
public sealed class DebugWindow : Window
{
    Text _config = null!;

    // It stays while the game goes from one place to the next.
    public DebugWindow() => IsUndestroyable = true;

    public override WindowPriority Priority { get; set; } = WindowPriority.Debug;
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;

    protected override void OnWake() => _config.Text = Debug.UseLocalConfig ? "Config: LOCAL" : "Config: SERVER";

    public override bool OnBackKey() => false;
}
