using Newtonsoft.Json.Serialization;
using Velmora.Utils;

namespace Velmora.Json;

/// <summary>
/// Writes the member UserId as user_id. Every capital after the first letter gets an underscore: PaintID is paint_i_d.
/// Nothing in the game uses it today.
/// </summary>
public sealed class CamelToSnakeContractResolver : DefaultContractResolver
{
    protected override string ResolvePropertyName(string propertyName) => propertyName.ToSnakeCase();
}
