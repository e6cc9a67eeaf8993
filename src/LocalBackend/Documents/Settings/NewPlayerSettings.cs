namespace Drayline.LocalBackend.Documents;

/// <summary>What a player begins with, besides the profile.</summary>
sealed class NewPlayerSettings
{
    public FirstChest FirstFreeChest = new();

    /// <summary>The first ordered truck arrives so soon that its wait can be skipped for nothing.</summary>
    public int FirstDeliverySeconds;
}
