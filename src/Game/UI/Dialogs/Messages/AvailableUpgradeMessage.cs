/*
 * Offers an upgrade for one car component, named in the text by its translated name.
 */
using Drayline.Config;

namespace Drayline.UI.Dialogs;

/// <summary>Cash pays for a better part.</summary>
public sealed class AvailableUpgradeMessage : Message
{
    public AvailableUpgradeMessage(CarComponentTypeEnum component)
    {
        Term = "Notifications/AvailableUpgrade/Message";
        // Writes into the dictionary the base class already holds, so that must exist by now.
        TextParamsNamed[LocalizationTermParams.Notifications.AvailableUpgrade.Component] = component.ToTranslatedName();
        AnswerPositive = Translation.Text("Notifications/AvailableUpgrade/Upgrade");
        AnswerNegative = Translation.Text("Notifications/AvailableUpgrade/Close");
        Character = Characters.Type.Durir;
    }
}
