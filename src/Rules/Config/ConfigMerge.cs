using Newtonsoft.Json.Linq;

namespace Drayline.Config;

/// <summary>Puts the economy document together from the part that seldom changes and the part that often does.</summary>
public static class ConfigMerge
{
    /// <summary>
    /// Lays the dynamic part over the static one, which changes in place. Objects merge member by member; a list comes as a
    /// whole, also an empty one; null keeps what is there.
    /// </summary>
    public static JObject Merge(JObject staticPart, JObject dynamicPart)
    {
        foreach (var change in dynamicPart.Properties())
        {
            var present = staticPart.Property(change.Name, StringComparison.Ordinal);
            if (present is null)
                staticPart.Add(change.Name, change.Value.DeepClone());
            else if (change.Value.Type == JTokenType.Null)
                continue;
            else if (present.Value is JObject inner && change.Value is JObject innerChange)
                Merge(inner, innerChange);
            else
                present.Value = change.Value.DeepClone();
        }
        return staticPart;
    }
}
