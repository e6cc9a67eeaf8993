/*
 * Lets code reach the products without knowing what keeps them.
 */
namespace Velmora.Services.Store;

public interface IProductsContainer
{
    List<Product> Products { get; }
}
