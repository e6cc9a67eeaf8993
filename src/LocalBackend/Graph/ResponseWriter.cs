/*
 * Turns the library's tree of execution nodes, or a Refusal, into JSON bytes. Data and Error each
 * hand their members to Write, which supplies the outer braces and the buffer. WriteNode walks
 * objects and lists recursively and passes what remains to WriteValue, which picks the JSON form
 * by the runtime type.
 */
using System.Buffers;
using System.Collections;
using System.Text.Encodings.Web;
using System.Text.Json;
using GraphQL.Execution;

namespace Drayline.LocalBackend.Graph;

/// <summary>Writes the answer of a GraphQL request in the one form that clients read.</summary>
static class ResponseWriter
{
    /// <summary>
    /// With validation skipped, the writer does not notice an unmatched start or end, so the
    /// methods here must pair them themselves. The encoder leaves non-ASCII letters and characters
    /// such as &lt; readable, but still escapes quotes and backslashes.
    /// </summary>
    static readonly JsonWriterOptions Compact = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, SkipValidation = true };

    public static byte[] Data(ExecutionNode root) => Write(json =>
    {
        json.WritePropertyName("data");
        WriteNode(json, root);
    });

    /// <summary>
    /// Gives {"errors":[{"errorType":"...","message":"..."}],"data":null}: one error in a list, and
    /// a data member that is present but null.
    /// </summary>
    public static byte[] Error(Refusal refusal) => Write(json =>
    {
        json.WriteStartArray("errors");
        json.WriteStartObject();
        json.WriteString("errorType", refusal.ErrorType);
        json.WriteString("message", refusal.Message);
        json.WriteEndObject();
        json.WriteEndArray();
        json.WriteNull("data");
    });

    static byte[] Write(Action<Utf8JsonWriter> members)
    {
        var buffer = new ArrayBufferWriter<byte>(1024);
        using var json = new Utf8JsonWriter(buffer, Compact);
        json.WriteStartObject();
        members(json);
        json.WriteEndObject();
        // The writer holds back bytes until it is flushed, and its disposal comes only after the
        // return value is made; without this the copy would lack them.
        json.Flush();
        return buffer.WrittenSpan.ToArray();
    }

    static void WriteNode(Utf8JsonWriter json, ExecutionNode node)
    {
        switch (node)
        {
            // The fields keep the order of SubFields. An object node whose SubFields are null does
            // not match and goes to the default case.
            case ObjectExecutionNode { SubFields: { } fields }:
                json.WriteStartObject();
                foreach (var field in fields)
                {
                    json.WritePropertyName(field.Name!);
                    WriteNode(json, field);
                }
                json.WriteEndObject();
                break;
            case ArrayExecutionNode { Items: { } items }:
                json.WriteStartArray();
                foreach (var item in items)
                    WriteNode(json, item);
                json.WriteEndArray();
                break;
            default:
                WriteValue(json, node.ToValue());
                break;
        }
    }

    /// <summary>
    /// The string case must precede IEnumerable, since a string is also a sequence and would come
    /// out as a list of characters. Enums have no case: MemberResolver has already made them a
    /// number or a name. NaN and infinity make WriteNumberValue throw.
    /// </summary>
    static void WriteValue(Utf8JsonWriter json, object? value)
    {
        switch (value)
        {
            case null: json.WriteNullValue(); break;
            case string text: json.WriteStringValue(text); break;
            case bool truth: json.WriteBooleanValue(truth); break;
            case int number: json.WriteNumberValue(number); break;
            case long number: json.WriteNumberValue(number); break;
            case float real: json.WriteNumberValue(real); break;
            case double real: json.WriteNumberValue(real); break;
            case IEnumerable values:
                json.WriteStartArray();
                foreach (var each in values)
                    WriteValue(json, each);
                json.WriteEndArray();
                break;
            default: throw new InvalidOperationException($"An answer cannot hold a {value.GetType().Name}.");
        }
    }
}
