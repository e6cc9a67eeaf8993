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

    Text _name = null!, _count = null!, _amount = null!;

    public EarningType Type { get; set; }

    public string Term { get; set; } = "";

    public EarningState State
    {
        set
        {
            Object.ActiveSelf = value != EarningState.Hidden;
            Get<CanvasGroup>()!.Alpha = value == EarningState.Unavailable ? 0.15f : 1;
        }
    }

    protected override void OnWake() => _name.Term = Term;

    /// <summary>How often it was done; once needs no saying.</summary>
    public void UpdateCount(int count) => _count.Text = count > 1 ? $"× {count}" : "";

    /// <summary>What came in place of it, so that nobody wonders why it pays nothing.</summary>
    public void TellInstead(string term) => _count.Text = Translation.Text(term);

    public void UpdateAmount(int amount) => _amount.Text = EarningsHelper.GetRewardType(Type) switch
    {
        RewardType.Respect => TextMeshStyles.RespectStyle(amount),
        RewardType.Cash => TextMeshStyles.CashStyle(amount),
        _ => "",
    };
}
