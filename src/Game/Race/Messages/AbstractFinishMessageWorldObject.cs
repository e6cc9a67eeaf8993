namespace Drayline.UI.WorldObjects;

/// <summary>Tells above the finish who has won.</summary>
public abstract class AbstractFinishMessageWorldObject : Component
{
    /// <summary>Ends when the message has played. A second call takes the place of the first.</summary>
    public abstract Task ShowFinishMessage(bool isLocalPlayerWin);
}
