namespace Velmora.Services.Store;

/// <summary>Builds the catalogue, anew at each reading.</summary>
public interface IStoreInitializer
{
    List<Product> Products { get; }
}
