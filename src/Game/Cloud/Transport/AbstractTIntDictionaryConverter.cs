/*
 * Reads the dictionary's values as int, turning a JSON null into 0.
 */
using Newtonsoft.Json.Linq;

namespace AWS;

public abstract class AbstractTIntDictionaryConverter<T> : AbstractDictionaryConverter<T, int>
{
    protected override int ParseValue(JToken value, Type valueType) => (int?)value ?? 0;
}
