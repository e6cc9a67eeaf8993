using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace AWS;

public static class JsonExtensions
{
    /// <summary>Fills an object from a tree that has been read already.</summary>
    public static void Populate<T>(this JToken value, [DisallowNull] T target, JsonSerializerSettings? settings = null)
    {
        using var reader = value.CreateReader();
        JsonSerializer.CreateDefault(settings).Populate(reader, target);
    }
}
