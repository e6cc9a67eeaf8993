namespace Drayline.MVVM.Models;

public enum LetterType
{
    Info,

    /// <summary>Asks the player to get the new version.</summary>
    Update,
}
