/*
 * Keeps services in a dictionary by type and, beside it, a list of those that are IService.
 * Register fills both, Initialize and Dispose walk the list, and the lookups read the dictionary.
 * Dispose and Unregister both take entries out through _Unregister.
 */
namespace Velmora.Services;

/// <summary>
/// The program's long-lived services by type. They are set up and ended in the order in which they were registered.
/// </summary>
public class ServiceContainer : IServiceContainer
{
    /// <summary>
    /// The key is the type argument of Register, not the object's own type, and the value may be
    /// null.
    /// </summary>
    readonly OrderedDictionary<Type, object?> _services = [];
    readonly List<IService> _iServices = [];
    readonly ILogger _logger = LoggingService.GetLogger<ServiceContainer>();

    /// <summary>The one container of the process; none until the application host has made it.</summary>
    public static IServiceContainer? Default { get; set; }

    public event Action<IService>? ServiceRegistered;
    public event Action<IService>? ServiceUnregistered;

    public virtual void Initialize()
    {
        _logger.Log("Initializing all IServices");
        // A service must not register or unregister an IService here, since changing the list
        // breaks the loop.
        foreach (var service in _iServices)
            service.Initialize();
    }

    public virtual void Dispose()
    {
        _logger.Log("Dispose");
        foreach (var service in _iServices)
            service.Dispose();
        // _Unregister removes the entry, so the first one is a new one each time.
        while (_services.Count > 0)
            _Unregister(_services.GetAt(0).Key);
        GC.SuppressFinalize(this);
    }

    public virtual T Register<T>(T service) where T : class?
    {
        var key = typeof(T);
        if (!_services.TryAdd(key, service))
            throw new DuplicateServiceException($"Service {key.Name} is already registered");
        if (service is IService iService)
        {
            // An object filed under two types stands here twice and is initialized twice.
            _iServices.Add(iService);
            ServiceRegistered?.Invoke(iService);
        }
        _logger.Log("Service '{0}' registered", key.Name);
        return service;
    }

    public virtual void Unregister<T>() where T : class => _Unregister(typeof(T));

    public virtual T? TryResolve<T>() where T : class
    {
        // A service registered as null gives null without the log line.
        if (_services.TryGetValue(typeof(T), out var service) && service is null or T)
            return (T?)service;
        _logger.Log(static () => $"Try Resolve Service {typeof(T).Name} was not registered");
        return null;
    }

    public virtual T Resolve<T>() where T : class
    {
        if (!_services.TryGetValue(typeof(T), out var service))
            throw new NullServiceException($"Service {typeof(T).Name} was not registered");
        return (T)service!;
    }

    void _Unregister(Type key)
    {
        if (!_services.TryGetValue(key, out var service))
        {
            _logger.Log("Trying unregister unexisiting service '{0}'", key.Name);
            return;
        }
        if (service is IService iService)
        {
            // Handlers run before the removal, so they can still resolve the service.
            ServiceUnregistered?.Invoke(iService);
            _iServices.Remove(iService);
        }
        _services.Remove(key);
        _logger.Log("Service '{0}' unregistered", key.Name);
    }
}
