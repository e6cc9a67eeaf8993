using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Lets the drop-down on its object choose the language. Nothing in the game uses it today.</summary>
[Needs(typeof(DropDown))]
public sealed class SetLanguageDropdown : Component
{
    protected override void OnEnable()
    {
        var (dropdown, languages) = (Get<DropDown>()!, Platform.Texts.Languages.ToList());
        dropdown.Options = languages.ConvertAll(Languages.OwnName);
        dropdown.SetWithoutNotice(languages.IndexOf(Platform.Texts.CurrentLanguage));
        dropdown.ValueChanged += _OnValueChanged;
    }

    protected override void OnDisable() => Get<DropDown>()?.ValueChanged -= _OnValueChanged;

    static void _OnValueChanged(int index) => Languages.Choose(Platform.Texts.Languages.ElementAt(Math.Max(0, index)));
}
