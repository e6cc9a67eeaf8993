namespace Drayline.Core.States;

/// <summary>
/// Says which screens are part of the game. A button asks before it shows itself, so it appears on the day when its state stops being
/// a <see cref="ComingState"/>.
/// </summary>
public static class ComingScreens
{
    static readonly PerHost<bool> areOffered = new(static () => Debug.IsDebugMode);

    /// <summary>Developers see the ways to what is still being built; players do not.</summary>
    public static bool AreOffered { get => areOffered.Value; set => areOffered.Value = value; }

    public static bool Exists<TState>() where TState : DraylineState => !typeof(TState).IsAssignableTo(typeof(ComingState));

    public static bool Offers<TState>() where TState : DraylineState => AreOffered || Exists<TState>();
}
