using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A picture that grows with an amount, such as a pile of money.</summary>
public class DynamicSprite : Component
{
    /// <summary>Names of the sprites, from the smallest amount to the largest.</summary>
    public string[] Sprites { get; set; } = [];

    /// <summary>From the second on: the amount above which that picture is taken.</summary>
    public IReadOnlyList<float> Values { get; set; } = [];

    public int Index { get; private set; }

    public void UpdateSprite(float amount)
    {
        if (Values.Count == 0)
            Values = GetNewValues();
        if (Values.Count == 0)
            throw new InvalidOperationException("No ranges were found.");
        Index = 0;
        for (var i = Values.Count - 1; i >= 1 && Index == 0; i--)
            if (Values[i] < amount)
                Index = i;
        Get<Image>()!.Sprite = Index < Sprites.Length ? Platform.Ui.FindSprite(Sprites[Index]) : null;
    }

    protected virtual IReadOnlyList<float> GetNewValues() => [];
}

public sealed class DynamicSpriteCash : DynamicSprite
{
    protected override IReadOnlyList<float> GetNewValues() => ConfigManager.Config.CurrencyRanges?.Cash ?? [];
}

public sealed class DynamicSpriteGold : DynamicSprite
{
    protected override IReadOnlyList<float> GetNewValues() => ConfigManager.Config.CurrencyRanges?.Gold ?? [];
}
