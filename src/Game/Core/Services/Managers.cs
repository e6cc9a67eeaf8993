using Drayline.UI;
using Velmora.Services;

namespace Drayline.Core;

/// <summary>
/// The game's managers, from the default container. Each is none before the container exists; afterwards a manager that
/// nobody has registered is an error.
/// </summary>
public static class Managers
{
    public static IWindowManager Windows => _Resolve<IWindowManager>();
    public static DialogWindowManager Dialogs => _Resolve<DialogWindowManager>();

    static T _Resolve<T>() where T : class => ServiceContainer.Default?.Resolve<T>()!;
}
