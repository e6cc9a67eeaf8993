/*
 * Sends each document through its record type and back to JSON, then compares the result with the
 * written text, so that a field without a counterpart in the record shows up.
 */
using Drayline.Config;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using JsonConverter = Velmora.Json.JsonConverter;

namespace Drayline.Rules.Tests.Documents;

public class DocumentTests
{
    /// <summary>A field that a record lacks, or has under another name, would get lost on the way.</summary>
    [Theory]
    [InlineData("config", typeof(Config.Config))]
    [InlineData("additional-config", typeof(AdditionalConfig))]
    [InlineData("hardware", typeof(HardwareConfig))]
    public void EveryFieldOfTheDocumentsIsRead(string document, Type record)
    {
        var text = Shipped.Text(document + ".json");
        var settings = JsonConverter.ConfigSettings();
        var content = JsonConvert.DeserializeObject(text, record, settings);
        // Set only for writing: values equal to their default must be written out, or they would
        // look lost.
        settings.DefaultValueHandling = DefaultValueHandling.Include;
        var read = JsonConvert.SerializeObject(content, settings);

        Assert.Empty(Lost(JToken.Parse(text), JToken.Parse(read)).Take(10));
    }

    /// <summary>
    /// Walks the written side only, so extra members in read are ignored. Numbers are compared as
    /// float, which makes 1 and 1.0 equal. A missing member arrives as null and reaches the last
    /// arm: A with the value 1 gives "A: 1 became nothing".
    /// </summary>
    static IEnumerable<string> Lost(JToken written, JToken? read) => (written, read) switch
    {
        (JObject a, JObject b) => a.Properties().SelectMany(member => Lost(member.Value, b[member.Name])),
        (JArray a, JArray b) when a.Count == b.Count => a.Zip(b).SelectMany(pair => Lost(pair.First, pair.Second)),
        (JValue { Type: JTokenType.Float or JTokenType.Integer } a, JValue { Type: JTokenType.Float or JTokenType.Integer } b)
            when (float)a == (float)b => [],
        (JValue a, JValue b) when a.Equals(b) => [],
        _ => [$"{written.Path}: {written} became {read?.ToString() ?? "nothing"}"],
    };
}
