using System.Text;
using Newtonsoft.Json.Serialization;

namespace Velmora.Json;

/// <summary>Writes the member UserId as user_id. Every capital after the first letter gets an underscore: PaintID is paint_i_d.</summary>
public sealed class CamelToSnakeContractResolver : DefaultContractResolver
{
    protected override string ResolvePropertyName(string propertyName)
    {
        var name = new StringBuilder(propertyName.Length + 8);
        foreach (var letter in propertyName)
        {
            if (name.Length > 0 && char.IsUpper(letter))
                name.Append('_');
            name.Append(char.ToLowerInvariant(letter));
        }
        return name.ToString();
    }
}
