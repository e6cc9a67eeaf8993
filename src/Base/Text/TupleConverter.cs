using System.ComponentModel;
using System.Globalization;

namespace Velmora.Utils;

/// <summary>Reads a pair from a text like "(3, 4)"; the brackets may be missing. Nothing in the game uses it today.</summary>
public sealed class TupleConverter<T1, T2> : TypeConverter
{
    public override bool CanConvertFrom(ITypeDescriptorContext? context, Type sourceType) =>
        sourceType == typeof(string) || base.CanConvertFrom(context, sourceType);

    public override object? ConvertFrom(ITypeDescriptorContext? context, CultureInfo? culture, object value)
    {
        if (value is not string text)
            return base.ConvertFrom(context, culture, value);
        var parts = text.Trim('(').Trim(')').Split(", ");
        return (Part<T1>(parts[0]), Part<T2>(parts[1]));
    }

    static T Part<T>(string text) => (T)TypeDescriptor.GetConverter(typeof(T)).ConvertFromInvariantString(text)!;
}
