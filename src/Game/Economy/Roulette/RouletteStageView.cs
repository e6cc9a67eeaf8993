/*
 * Shows a reward stage by its last reward alone, with either the spins it needs or a call to
 * collect it.
 */
using Drayline.MVVM.Models;
using Drayline.Rewards;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A sure prize in short, beside the wheel.</summary>
public sealed class RouletteStageView : Component
{
    UICollectible _picture = null!;
    Text _name = null!, _goal = null!;

    public void Show(IRewardStage stage)
    {
        // A stage without rewards hides the picture and gets an empty name, as the list patterns
        // below do not match.
        _picture.Object.ActiveSelf = stage.Reward.Count > 0;
        if (stage.Reward is [.., var best])
            _picture.UpdateCollectible(best, enableParticles: false);
        _name.Text = stage.Reward is [.., var named] ? named.PlainCaption() : "";
        _goal.Text = stage.Completed ? $"<color=good>{Translation.Text("Labels/Collect")}</color>" : Translation.Text("Labels/Spins", stage.StageValue);
    }
}
