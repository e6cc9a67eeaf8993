namespace Velmora.Services;

/// <summary>Something that lives as long as the program and is set up and ended with it.</summary>
public interface IService : IDisposable
{
    void Initialize();
}

public interface IServiceRegistry
{
    /// <summary>Files the service under the type argument and returns it.</summary>
    T Register<T>(T service) where T : class?;
    void Unregister<T>() where T : class;
}

public interface IServiceLocator
{
    /// <summary>The service, or none where <see cref="Resolve{T}"/> would fail.</summary>
    T? TryResolve<T>() where T : class;
    T Resolve<T>() where T : class;

    event Action<IService>? ServiceRegistered;
    event Action<IService>? ServiceUnregistered;
}

public interface IServiceContainer : IService, IServiceRegistry, IServiceLocator;

public sealed class DuplicateServiceException(string message) : Exception(message);

public sealed class NullServiceException(string message) : Exception(message);
