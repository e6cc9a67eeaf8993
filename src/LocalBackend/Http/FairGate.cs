namespace Drayline.LocalBackend.Http;

/// <summary>Lets so many of each key through at a time. The others wait in their order, and nobody is refused.</summary>
sealed class FairGate<TKey>(int most) where TKey : notnull
{
    readonly Dictionary<TKey, Gate> gates = [];

    /// <summary>Dispose the result to let the next one through.</summary>
    public async Task<IDisposable> Enter(TKey key, CancellationToken cancellation = default)
    {
        Gate? gate;
        lock (gates)
        {
            if (!gates.TryGetValue(key, out gate))
                gates[key] = gate = new Gate(most);
            gate.Users++;
        }
        try
        {
            await gate.Places.WaitAsync(cancellation);
        }
        catch
        {
            Leave(key, gate);
            throw;
        }
        return new Place(this, key, gate);
    }

    void Leave(TKey key, Gate gate)
    {
        lock (gates)
        {
            if (--gate.Users == 0)
                gates.Remove(key);
        }
    }

    sealed class Gate(int most)
    {
        public readonly SemaphoreSlim Places = new(most);
        public int Users;
    }

    sealed class Place(FairGate<TKey> owner, TKey key, Gate gate) : IDisposable
    {
        public void Dispose()
        {
            gate.Places.Release();
            owner.Leave(key, gate);
        }
    }
}
