namespace Drayline.Core;

/// <summary>Keeps the player's hands off the screen. Each block needs exactly one unblock.</summary>
public interface IBlocker
{
    void Block(bool useFade);
    void Unblock();
}
