using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The avatar editor, from the profile in the garage.</summary>
public sealed class ChangeAvatarState()
    : AbstractGarageState<ChangeAvatarWindow>("Change Avatar Window", TopPanelState.BackButton, isPreviousState: true);
