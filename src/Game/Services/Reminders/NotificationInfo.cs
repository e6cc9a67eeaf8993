namespace Drayline.Notifications;

public enum Importance
{
    None = 0,
    Low = 2,
    Default = 3,
    High = 4,
}

/// <summary>What a reminder says, in the player's language.</summary>
public sealed record NotificationInfo(string Title, string Text, Importance Importance);
