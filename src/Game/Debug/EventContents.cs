/*
 * Turns a game event into JSON for the log. Of serializes with shared settings whose converters
 * cut the object graph short: scene objects become a short label, while models, products and
 * callbacks become a fixed mark.
 */
using System.Runtime.CompilerServices;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.Store.Deliveries;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Drayline.Debugging;

/// <summary>Writes what an event carries. That takes time, so only a developer at a debugger gets it into the log.</summary>
public static class EventContents
{
    /// <summary>
    /// Members that are null or hold their type's default are left out, so a missing number in the
    /// log means 0 and a missing flag means false. A reference back to an object still being
    /// written is skipped.
    /// </summary>
    static readonly JsonSerializerSettings _settings = new()
    {
        Converters = { new StringEnumConverter(), new SceneObjectConverter(), new GameModelConverter() },
        ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
        NullValueHandling = NullValueHandling.Ignore,
        DefaultValueHandling = DefaultValueHandling.IgnoreAndPopulate,
    };

    public static string Of(IEvent gameEvent)
    {
        try
        {
            return JsonConvert.SerializeObject(gameEvent, _settings);
        }
        catch (Exception error)
        {
            // Logging must not break the event, so a failure becomes the text: the message "boom"
            // gives {boom}.
            return $"{{{error.Message}}}";
        }
    }

    abstract class Writer : JsonConverter
    {
        /// <summary>
        /// Json.NET does not call ReadJson when this is false, so the stub below only satisfies the
        /// abstract class.
        /// </summary>
        public override bool CanRead => false;

        public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) => null;
    }

    sealed class SceneObjectConverter : Writer
    {
        public override bool CanConvert(Type objectType) => objectType == typeof(SceneObject) || objectType.IsAssignableTo(typeof(Component));

        /// <summary>
        /// The identity hash tells apart two objects that print the same name. A component is shown
        /// as the object it sits on.
        /// </summary>
        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
            writer.WriteValue($"({RuntimeHelpers.GetHashCode(value)}){(value as Component)?.Object ?? value}");
    }

    /// <summary>Behind a model hangs half the game, and behind a callback any window.</summary>
    sealed class GameModelConverter : Writer
    {
        public override bool CanConvert(Type objectType) =>
            objectType.IsAssignableTo(typeof(IModel)) || objectType.IsAssignableTo(typeof(IProduct)) || objectType.IsAssignableTo(typeof(Delegate));

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => writer.WriteValue("{...}");
    }
}
