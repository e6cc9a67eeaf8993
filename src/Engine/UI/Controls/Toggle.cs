/*
 * Holds an on or off state, changed by click, Submit or code, and draws itself either as a switch
 * with a knob or in the look of its style. All changes pass through Set, which asks the group for
 * leave to go off and has it turn the others off when going on. The toggle is in its group's list
 * from OnEnable to OnDisable.
 */
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// Is on or off. Without a style it is a switch; with one, such as "tab" or "cell", it looks like that and is lit while it is on.
/// </summary>
public class Toggle : FacedControl, IPointerClick
{
    const float SwitchWidth = 128, SwitchHeight = 56;
    bool isOn;
    Image? knob;
    ToggleGroup? group;

    public event Action<bool>? ValueChanged;

    public bool Value { get => isOn; set => Set(value, true); }

    /// <summary>Of the toggles of a group one is on. It is the nearest group above unless it is set.</summary>
    public ToggleGroup? Group
    {
        get => group;
        set
        {
            group?.Remove(this);
            group = value;
            group?.Add(this);
        }
    }

    protected override bool IsShownOn => isOn;
    protected override bool SinksWhenPressed => !IsSwitch;
    bool IsSwitch => Style.Length == 0;

    public void SetWithoutNotice(bool value) => Set(value, false);

    void Set(bool value, bool tells)
    {
        if (isOn == value)
            return;
        // The last one that is on in a group may not go off unless the group allows none.
        if (!value && group is { AllowsNone: false } && group.IsOnlyOne(this))
            return;
        // Must be set before the others are turned off: each of them asks IsOnlyOne, and would
        // refuse to go off if this one did not yet count as on. With tells, their events come
        // before this one's.
        isOn = value;
        if (value)
            group?.TurnOthersOff(this, tells);
        Refresh();
        if (tells)
            ValueChanged?.Invoke(value);
    }

    public void OnPointerClick(PointerData pointer)
    {
        if (pointer.Button == Input.PointerButton.Left)
            Submit();
    }

    public override void Submit()
    {
        // Guards user input alone; code can still set Value on a toggle that is not interactable.
        if (IsInteractable)
            Value = !isOn;
    }

    protected override float NaturalSize(int axis) => !IsSwitch ? base.NaturalSize(axis) : axis == 0 ? SwitchWidth : SwitchHeight;

    protected internal override void OnEnable()
    {
        // Looked up once; after a pause the toggle rejoins the group it remembers.
        if (group == null)
            Group = Object.GetAbove<ToggleGroup>();
        else
            group.Add(this);
        base.OnEnable();
    }

    protected internal override void OnDisable()
    {
        // Leaves the list but keeps the field, so OnEnable can add it again.
        group?.Remove(this);
        base.OnDisable();
    }

    protected override void ShowState()
    {
        if (!IsSwitch)
        {
            if (knob != null)
                knob.Object.ActiveSelf = false;
            base.ShowState();
            return;
        }
        Surface.Sprite = Platform.Ui.FindSprite(isOn ? "ui/toggle_on" : "ui/toggle_off");
        Surface.Slanted = true;
        Surface.Colour = IsPressed ? Colour.White * 0.78f : Colour.White;
        ShowRing(IsLit);
        if (knob == null)
        {
            knob = new SceneObject("knob", Transform, transform: new RectTransform()).Add<Image>();
            (knob.Slanted, knob.CatchesPointer, knob.RectTransform.IgnoresLayout) = (true, false, true);
        }
        knob.Sprite = Platform.Ui.FindSprite(isOn ? "ui/knob" : "ui/white");
        knob.Colour = isOn ? Colour.White : Colour.Parse("#65717E");
        knob.RectTransform.Size = new(54, 44);
        // Half the switch is 64 and half the knob 27, so 29 leaves 8 between the knob and the end.
        knob.RectTransform.CentreX = isOn ? 29 : -29;
    }
}
