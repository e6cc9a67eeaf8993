using System.Globalization;
using AWS;
using Newtonsoft.Json;

namespace Drayline.Server;

/// <summary>
/// A structured argument of a request. Its text is the GraphQL literal: names without quotes, enumerations as bare names, empty
/// members left out.
/// </summary>
public abstract class BackendInputBase
{
    public sealed class GraphQLInputEnumConverter : JsonConverter
    {
        public override bool CanRead => false;
        public override bool CanConvert(Type objectType) => (Nullable.GetUnderlyingType(objectType) ?? objectType).IsEnum;
        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
            writer.WriteRawValue(value?.ToString());
        public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
            throw new NotImplementedException();
    }

    /// <summary>Writes texts so that nothing on the request's way changes them.</summary>
    sealed class LiteralWriter(TextWriter text) : JsonTextWriter(text)
    {
        public override void WriteValue(string? value) => WriteRawValue(GraphQLText.Quote(value));
    }

    static readonly JsonSerializer _serializer = JsonSerializer.Create(new JsonSerializerSettings
    {
        NullValueHandling = NullValueHandling.Ignore,
        FloatFormatHandling = FloatFormatHandling.DefaultValue,
        Culture = CultureInfo.InvariantCulture,
        Converters = { new GraphQLInputEnumConverter() },
    });

    public override string ToString()
    {
        using var text = new StringWriter(CultureInfo.InvariantCulture);
        using (var writer = new LiteralWriter(text) { QuoteName = false, FloatFormatHandling = FloatFormatHandling.DefaultValue })
            _serializer.Serialize(writer, this);
        return text.ToString();
    }

    public static string ListOf(IEnumerable<BackendInputBase> items) => $"[{string.Join(',', items)}]";
}
