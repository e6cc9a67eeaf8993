namespace Drayline.Core.States;

/// <summary>The way from the start into the game; holds <see cref="LogoState"/>, which never ends by itself.</summary>
public sealed class MainLogoState() : MainNestedState("MainLogo");
