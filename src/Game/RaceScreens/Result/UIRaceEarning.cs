using Drayline.Config;
using Drayline.Rewards;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One row of what a race has earned.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class UIRaceEarning : Component
{
    public enum EarningState
    {
        Available,

        /// <summary>Dim: it can still be earned.</summary>
        Unavailable,
        Hidden,
    }

    Text _amount = null!;

    public EarningType Type { get; set; }

    public EarningState State
    {
        set
        {
            Object.ActiveSelf = value != EarningState.Hidden;
            Get<CanvasGroup>()!.Alpha = value == EarningState.Unavailable ? 0.15f : 1;
        }
    }

    public void UpdateAmount(int amount) => _amount.Text = EarningsHelper.GetRewardType(Type) switch
    {
        RewardType.Respect => TextMeshStyles.RespectStyle(amount),
        RewardType.Cash => TextMeshStyles.CashStyle(amount),
        _ => "",
    };
}
