namespace Drayline.Core.States;

/// <summary>Signs the player in and loads what the server knows.</summary>
public sealed class LogoState() : DraylineState("Logo")
{
    /// <summary>The part of the loading bar that belongs to the login.</summary>
    public static IProgress<float>? LogoTaskProgress { get; set; }
}
