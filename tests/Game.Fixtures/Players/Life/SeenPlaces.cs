using Drayline.Core;
using Drayline.Debugging;
using Velmora.Engine.States;

namespace Drayline.Fixtures;

/// <summary>The states and windows of the game, and which of them a player has come to see.</summary>
public sealed class SeenPlaces
{
    /// <summary>By graph and state, or by window: whether it was seen.</summary>
    readonly SortedDictionary<string, bool> places = new(SampleWindows.Names.ToDictionary(static window => window, static _ => false));

    object? track;

    public IEnumerable<string> Unseen => from place in places where !place.Value select place.Key;
    public int Count => places.Values.Count(static isSeen => isSeen);
    public int All => places.Count;

    /// <summary>For a game that has just been started: its graphs are new.</summary>
    public void Begin() => Follow(GameManager.Instance!.MainStateMachine);

    /// <summary>Once a frame.</summary>
    public void Look()
    {
        var canvas = Managers.Windows?.MenuCanvas.Transform;
        for (var i = 0; i < canvas?.Children.Count; i++)
            if (canvas.Children[i].Object.Get<UI.Window>() is { IsShowing: true } window && places.ContainsKey(window.GetType().Name))
                places[window.GetType().Name] = true;

        // The numbers stand above the start line, and not on the canvas of the windows.
        if (Managers.Windows?.FindWindow<UI.RaceMessageCountdownWindow>() is { IsShowing: true })
            places[nameof(UI.RaceMessageCountdownWindow)] = true;

        if (RaceSceneController.Instance?._graphOwner is { Machine: { } graph } owner && track != owner)
        {
            track = owner;
            Follow(graph);
        }
    }

    /// <summary>Some graphs are used in several places.</summary>
    void Follow(StateMachine graph)
    {
        foreach (var state in graph.States)
        {
            places[NameOf(state)] = places.GetValueOrDefault(NameOf(state)) || state.IsCurrent;
            if (state is NestedState { Inner: { } inner })
                Follow(inner);
        }
        graph.Changing += (_, next) => places[NameOf(next)] = true;

        string NameOf(State state) => $"{graph.Name}: {state.Name}";
    }
}
