/*
 * Offers one language as a button: a click returns to the settings window and then makes that
 * language the current one. The mark is worked out from the current language whenever a language
 * is assigned, the button is enabled or the texts change, so no button has to tell another that it
 * lost the selection.
 */
using Drayline.Core.Events;

namespace Drayline.UI;

/// <summary>Chooses a language, by its name in the table.</summary>
public sealed class ButtonLanguage : UIButton
{
    SceneObject? _selectionMark = null;
    string _language = "";

    public string Language
    {
        get => _language;
        set
        {
            _language = value;
            Text = Languages.OwnName(value);
            ShowSelection();
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Platform.Texts.TextsChanged += ShowSelection;
        OnClick.AddListener(Choose);
        // Catches up on a change of language that came while the button was disabled and not
        // listening.
        ShowSelection();
    }

    protected override void OnDisable()
    {
        Platform.Texts.TextsChanged -= ShowSelection;
        OnClick.RemoveListener(Choose);
        base.OnDisable();
    }

    void ShowSelection()
    {
        var isSelected = _language == Platform.Texts.CurrentLanguage;
        Style = isSelected ? "held" : "steel";
        if (_selectionMark != null)
            _selectionMark.ActiveSelf = isSelected;
    }

    void Choose(UIButton _)
    {
        // Checked before the window changes, so an unknown language throws with the player still
        // on the list.
        if (!Platform.Texts.Languages.Contains(_language))
            throw new InvalidOperationException("Invalid language name: " + _language);
        MenuEventHelper.ShowSettingsWindow();
        Languages.Choose(_language);
    }
}
