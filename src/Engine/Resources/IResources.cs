namespace Velmora.Engine.Resources;

/// <summary>
/// Loads what lies below the content folder. A path has "/" between its parts and no extension, and is looked up in the index
/// of the content, never joined to a folder. What is missing is null, not an error.
/// </summary>
public interface IResources
{
    T? Load<T>(string path) where T : class;
    Task<T?> LoadAsync<T>(string path, IProgress<float>? progress = null, CancellationToken token = default) where T : class;

    /// <summary>All assets of a kind below a folder, such as the sprites of a page of decals.</summary>
    IReadOnlyList<T> LoadAll<T>(string folder) where T : class;

    bool Exists<T>(string path) where T : class;
    void Release(object asset);
    Task ReleaseUnused(IProgress<float>? progress = null);
}
