using Drayline.Profiles;

namespace Drayline.UI;

/// <summary>One face, frame or badge in a list of the avatar editor.</summary>
/// <param name="avatar">Has only this element.</param>
public sealed class AvatarElementPresentation(string elementId, Avatar avatar, bool isAvailable, bool isSelected)
{
    public string ElementId { get; } = elementId;
    public Avatar Avatar { get; } = avatar;
    public bool IsAvailable { get; } = isAvailable;
    public Value<bool> IsSelected { get; } = new(isSelected);
}
