namespace Drayline.UI;

/// <summary>The layers of the window stack: a window of a higher one stands above every window of a lower one.</summary>
public enum WindowPriority
{
    /// <summary>Ordinary screens.</summary>
    Common,

    /// <summary>The top bar; it never counts as the current window.</summary>
    TopPanel,
    AboveTopPanel,
    Dialogs,
    Error,
    Loading,

    /// <summary>Covers that keep the player's hands off the screen.</summary>
    Blocker,
    Tutorial,
    ProgressConflict,
    BackendMessages,

    /// <summary>Overlays of developers; they never count as the current window.</summary>
    Debug,
}
