/*
 * Keeps each JSON name unchanged as key, so none is dropped.
 */
namespace AWS;

public sealed class StringIntDictionaryConverter : AbstractTIntDictionaryConverter<string>
{
    protected override string ParseKey(string name, Type keyType) => name;
}
