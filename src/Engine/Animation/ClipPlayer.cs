using System.Reflection;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Animation;

/// <summary>Shows a moment of a clip on the objects that it moves, and calls what its keys name.</summary>
sealed class ClipPlayer(SceneObject root)
{
    readonly Dictionary<string, AnimatedValue> values = [];
    readonly Dictionary<string, Action?> calls = [];
    readonly Dictionary<string, float> before = [];

    /// <summary>Remembers how things stand, so that the next clip can take over softly.</summary>
    public void Remember(Track[] tracks)
    {
        foreach (var track in tracks)
            before[track.Of] = Find(track.Of).Value;
    }

    /// <param name="weight">Below 1: still on the way from what was remembered.</param>
    public void Show(Track[] tracks, float time, float weight = 1)
    {
        foreach (var track in tracks)
        {
            var value = track.Curve.Evaluate(time);
            Find(track.Of).Value = weight < 1 && before.TryGetValue(track.Of, out var start) ? float.Lerp(start, value, weight) : value;
        }
    }

    /// <summary>Calls the events between two moments; the first one counts when the clip has just begun.</summary>
    public void Call(ClipEvent[] events, float from, float to)
    {
        foreach (var happening in events)
            if (from < to ? happening.At > from && happening.At <= to : happening.At < from && happening.At >= to)
                Call(happening.Call);
    }

    void Call(string name)
    {
        if (!calls.TryGetValue(name, out var call))
            calls[name] = call = Method(name);
        try
        {
            call?.Invoke();
        }
        catch (Exception error)
        {
            Log.Error(error, $"{name} of an animation on {root}");
        }
    }

    Action? Method(string name)
    {
        const BindingFlags all = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        for (Transform? at = root.Transform; at != null; at = at.Parent)
            foreach (var component in at.Object.Components)
                for (var type = component.GetType(); type != null; type = type.BaseType)
                    if (type.GetMethod(name, all, []) is { } method)
                        return method.ReturnType == typeof(void) ? method.CreateDelegate<Action>(component) : () => method.Invoke(component, null);
        Log.Warn($"An animation on {root} calls {name}, which no class on it or above it has.");
        return null;
    }

    AnimatedValue Find(string path) => values.TryGetValue(path, out var known) ? known : values[path] = AnimatedValue.Find(root, path);
}
