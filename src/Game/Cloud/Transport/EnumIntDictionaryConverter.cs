/*
 * Reads dictionaries from enum to int; names that NewerEnumConverter.Parse turns into null are
 * dropped.
 */
namespace AWS;

public sealed class EnumIntDictionaryConverter : AbstractTIntDictionaryConverter<Enum>
{
    protected override Enum? ParseKey(string name, Type keyType) => NewerEnumConverter.Parse(keyType, name);
}
