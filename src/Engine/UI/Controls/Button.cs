namespace Velmora.Engine.UI;

/// <summary>Gives a click when it is pressed and released.</summary>
public class Button : FacedControl, IPointerClick
{
    public event Action? Clicked;

    /// <summary>Leads on from its screen; Return presses it.</summary>
    public bool IsMain => Style.Split(' ').Contains("main");

    /// <summary>Return presses it and not the main button: for the way past what nobody asked for.</summary>
    public bool TakesReturn { get; set; }

    public void OnPointerClick(PointerData pointer)
    {
        if (pointer.Button == Input.PointerButton.Left)
            Submit();
    }

    /// <summary>Clicks as the player would; a dead button does not.</summary>
    public override void Submit()
    {
        if (IsInteractable)
            Clicked?.Invoke();
    }
}
