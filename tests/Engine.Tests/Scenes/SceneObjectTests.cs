/*
 * Checks how scene objects pass activity, updates, destruction and placement on to their
 * components and children. A Witness writes each call it receives into a list, and the tests
 * compare that list or count in it. The world is static state, so each test starts with a new
 * SceneWorld and leaves a new one behind.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Engine.Scenes;

namespace Drayline.Engine.Tests.Scenes;

public sealed class SceneObjectTests : IDisposable
{
    readonly List<string> calls = [];

    public SceneObjectTests() => Platform.World = new SceneWorld();

    public void Dispose() => Platform.World = new SceneWorld();

    sealed class Witness : Component
    {
        public List<string> Calls { get; set; } = [];
        /// <summary>
        /// Runs in the middle of a round of updates, so that a test can change the world while it
        /// is being walked through.
        /// </summary>
        public Action? DuringUpdate { get; set; }

        protected override void OnWake() => Calls.Add("wake");
        protected override void OnEnable() => Calls.Add("enable");
        protected override void OnStart() => Calls.Add("start");
        protected override void OnUpdate() { Calls.Add("update"); DuringUpdate?.Invoke(); }
        protected override void OnDisable() => Calls.Add("disable");
        protected override void OnDestroy() => Calls.Add("destroy");
    }

    [Fact]
    public void AComponentBelowAnInactiveParentWakesOnlyWithIt()
    {
        var parent = new SceneObject("parent", active: false);
        var child = new SceneObject("child", parent.Transform);
        // Calls is set before the component is added, so that even a call made during Add would
        // land in the shared list.
        child.Add(new Witness { Calls = calls });
        Platform.World.RunUpdates();
        Assert.Empty(calls);

        parent.ActiveSelf = true;
        Platform.World.RunUpdates();
        parent.ActiveSelf = false;
        parent.ActiveSelf = true;
        parent.Destroy();
        Platform.World.DestroyDoomed();

        // The second enabling brings no second wake. Destroying the parent reaches the child's
        // component too, which is disabled before it is destroyed.
        Assert.Equal(["wake", "enable", "start", "update", "disable", "enable", "disable", "destroy"], calls);
        Assert.False(child.Alive());
    }

    [Fact]
    public void ComponentsThatLeaveDuringARoundDoNotDisturbTheOthers()
    {
        var others = Enumerable.Range(0, 5).Select(i => new SceneObject($"{i}")).ToArray();
        foreach (var other in others)
            other.Add(new Witness { Calls = calls });
        // The second object switches off one that has had its turn and destroys one that has not,
        // so the round loses members on both sides of its place. In the second round the same
        // calls hit objects already destroyed or off and must do no harm.
        others[1].Get<Witness>()!.DuringUpdate = () => { others[2].DestroyNow(); others[0].ActiveSelf = false; };
        calls.Clear();

        Platform.World.RunUpdates();
        Platform.World.RunUpdates();

        // Four have a turn in the first round, three in the second: one was destroyed, one switched off.
        Assert.Equal(7, calls.Count(c => c == "update"));
    }

    [Fact]
    public void AnObjectKeepsItsPlaceInTheWorldWhenItChangesItsParent()
    {
        var parent = new SceneObject("parent").Transform;
        parent.Position = new Vector3(1, 2, 3);
        parent.LocalEuler = new Vector3(0, 90, 0);
        parent.LocalScale = new Vector3(2);
        var child = new SceneObject("child").Transform;
        child.Position = new Vector3(5, 0, 0);

        child.SetParent(parent, keepWorld: true);
        // Taking the parent's turn, scale and place into account must leave the child at its old
        // world position; without keepWorld the local values would carry over.
        Assert.Equal(5, child.Position.X, 1e-4);
        Assert.Equal(0, child.Position.Z, 1e-4);

        // A quarter turn to the right carries what lies ahead to the right.
        child.LocalPosition = Vector3.UnitZ;
        // One ahead becomes 2 through the parent's scale and points along X after the turn, so the
        // child stands at 1 + 2 = 3.
        Assert.Equal(3, child.Position.X, 1e-4);
    }
}
