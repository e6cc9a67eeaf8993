using Drayline.MVVM.Models;

namespace Drayline.Core;

/// <summary>
/// Has the fuel in its care. The tank fills by itself in <see cref="PlayerTimers"/> and for gold in the out-of-fuel window, so there
/// is nothing to ask of it yet.
/// </summary>
public interface IFuelManager : IDisposable;

public sealed class FuelManager(IPlayerModelService player) : IFuelManager
{
    public IPlayerModelService Player { get; } = player;

    public void Dispose() { }
}
