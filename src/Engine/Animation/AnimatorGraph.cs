using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Velmora.Engine.Scenes.Templates;
using Velmora.Maths;

namespace Velmora.Engine.Animation;

/// <param name="Of">The number that is moved, as <c>knob.localPosition.x</c>.</param>
sealed record Track(string Of, Curve Curve);

/// <param name="Call">A method of a component on the animator's object or above it.</param>
sealed record ClipEvent(float At, string Call);

/// <param name="Comparison">'=', '!', '&lt;' or '&gt;'.</param>
readonly record struct Requirement(string Parameter, char Comparison, float Value);

/// <param name="To">Null: the machine ends.</param>
sealed record Way(string? To, Requirement[] Requirements, bool AtEnd, float Blend);

sealed record ClipState(string Name, float Length, bool Loops, float Speed, string? SpeedParameter, Track[] Tracks, ClipEvent[] Events, Way[] Ways);

/// <summary>
/// What an <see cref="Animator"/> plays, read from a file below <c>content/animations</c>:
/// <code>
/// &lt;Animator&gt;
///   &lt;Parameter name="IsOpen" value="false"/&gt;
///   &lt;State name="Closed"&gt;&lt;Way to="Opening" if="IsOpen"/&gt;&lt;/State&gt;
///   &lt;State name="Opening" length="1.2"&gt;
///     &lt;Track of="door.localPosition.y" curve="0 0, 1.2 300"/&gt;
///     &lt;Event at="0" call="OnDoorBeganOpen"/&gt;
///     &lt;Way to="Closed" if="!IsOpen" atEnd="true"/&gt;
///   &lt;/State&gt;
///   &lt;Any to="Closed" if="Reset"/&gt;
/// &lt;/Animator&gt;
/// </code>
/// A way to "Exit" ends the machine. Requirements stand side by side: "IsOn !IsBusy Gear=3 Speed&gt;0.5". A parameter of the value
/// "trigger" falls back when a way has used it.
/// </summary>
public sealed class AnimatorGraph
{
    const string Exit = "Exit";

    readonly Dictionary<string, ClipState> states = [];

    internal Dictionary<string, float> Parameters { get; } = [];
    internal HashSet<string> Triggers { get; } = [];
    internal ClipState Start { get; private set; } = null!;
    internal Way[] Any { get; private set; } = [];
    internal ClipState this[string name] => states[name];

    /// <exception cref="FormatException">Tells the line and what was expected.</exception>
    public static AnimatorGraph Parse(string text, string name = "animation")
    {
        FormatException Error(XObject at, string problem) => new($"{name}, line {((IXmlLineInfo)at).LineNumber}: {problem}");
        XElement root;
        try
        {
            root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException broken)
        {
            throw new FormatException($"{name}, line {broken.LineNumber}: {broken.Message}");
        }

        T Value<T>(XElement element, string attribute, T otherwise) where T : notnull
        {
            if (element.Attribute(attribute) is not { } found)
                return otherwise;
            try
            {
                return (T)TextValues.Read(found.Value, typeof(T))!;
            }
            catch (FormatException error)
            {
                throw Error(found, $"{attribute}: {error.Message}");
            }
        }
        string Needed(XElement element, string attribute) => element.Attribute(attribute)?.Value
            ?? throw Error(element, $"{element.Name} needs \"{attribute}\".");

        var graph = new AnimatorGraph();
        foreach (var parameter in root.Elements("Parameter"))
        {
            var value = parameter.Attribute("value")?.Value ?? "false";
            var key = Needed(parameter, "name");
            if (value == "trigger")
                graph.Triggers.Add(key);
            graph.Parameters[key] = float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : value == "true" ? 1 : 0;
        }

        Way ReadWay(XElement way) => new(
            Needed(way, "to") is var to && to == Exit ? null : to,
            [.. Value(way, "if", "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(part => ReadRequirement(way, part))],
            Value(way, "atEnd", false), Value(way, "blend", 0f));
        Requirement ReadRequirement(XElement way, string part)
        {
            var sign = part.IndexOfAny(['=', '<', '>']);
            var read = sign > 0 && float.TryParse(part.AsSpan(sign + 1), NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
                ? new Requirement(part[..sign], part[sign], value)
                : part[0] == '!' ? new Requirement(part[1..], '=', 0) : new Requirement(part, '!', 0);
            return graph.Parameters.ContainsKey(read.Parameter) ? read : throw Error(way, $"there is no parameter {read.Parameter}.");
        }

        foreach (var state in root.Elements("State"))
        {
            var tracks = state.Elements("Track").Select(track => new Track(Needed(track, "of"), Value(track, "curve", Curve.Constant(0, 0, 0)))).ToArray();
            var events = state.Elements("Event").Select(happening => new ClipEvent(Value(happening, "at", 0f), Needed(happening, "call"))).ToArray();
            var length = Value(state, "length", tracks.Select(static track => track.Curve.Last.Time).Concat(events.Select(static e => e.At)).Append(0).Max());
            var made = new ClipState(Needed(state, "name"), length, Value(state, "loops", false), Value(state, "speed", 1f),
                state.Attribute("speedParameter")?.Value, tracks, events, [.. state.Elements("Way").Select(ReadWay)]);
            graph.states[made.Name] = made;
            graph.Start ??= made;
        }
        graph.Any = [.. root.Elements("Any").Select(ReadWay)];
        if (graph.Start == null)
            throw Error(root, "there is no State.");
        foreach (var way in root.Descendants().Where(static element => element.Name == "Way" || element.Name == "Any"))
            if (way.Attribute("to")!.Value is var to && to != Exit && !graph.states.ContainsKey(to))
                throw Error(way, $"there is no state {to}.");
        return graph;
    }
}
