using Drayline.Config;
using Drayline.UI.Dialogs;

namespace Drayline.Rewards;

/// <summary>A reward as the screens show it. It only describes: what the player gets is up to the backend.</summary>
public class Collectible
{
    /// <summary>The component of a known part, by the name of its enumeration.</summary>
    public string Name { get; set; } = "";

    /// <summary>The maker of a known part.</summary>
    public string Brand { get; set; } = "";

    /// <summary>0 for a truck and for a known part, which come alone.</summary>
    public int Amount { get; set; }

    public RewardType Type { get; set; }

    public Message CollectMessage { get; set; } = new();

    protected static Message AmountMessage(string header, string amount) => new()
    {
        Header = header,
        Term = "RewardValue",
        TextParamsNamed = new() { [LocalizationTermParams.RewardValue] = amount },
    };
}
