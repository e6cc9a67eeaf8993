using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>Tab comes to the controls below it after all others: they frame a screen and are not what it is about.</summary>
public sealed class LastInTabOrder : Component;
