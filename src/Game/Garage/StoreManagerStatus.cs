namespace Drayline.Core;

/// <summary>How a purchase ended.</summary>
public enum StoreManagerStatus
{
    Successful,
    Fail,
    NotEnoughMoney,
    PlayerCancelled,
}
