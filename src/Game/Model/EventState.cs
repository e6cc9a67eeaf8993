namespace Drayline.MVVM.Models;

/// <summary>Where an event with fixed dates stands, by the backend's clock.</summary>
public enum EventState
{
    Coming,
    Active,
    Cooldown,
    Completed,
}
