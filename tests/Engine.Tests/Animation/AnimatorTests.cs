/*
 * Tests Animator and Timeline on a small door described in XML. For each test the constructor
 * builds a headless host, a door with a panel below it, a Porter that notes calls, and an Animator
 * using the graph. The tests set parameters, let time pass with host.Frame for frames or host.Run
 * for seconds, and then compare the state, the panel's height and the calls. Others check the
 * errors of broken graphs and that moving allocates nothing.
 */
using Velmora.Engine.Animation;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;

namespace Drayline.Engine.Tests.Animation;

public sealed class AnimatorTests : IDisposable
{
    /// <summary>
    /// The tests count on these numbers. The Open curve rises evenly from 0 to 3 in one second, so
    /// the height is three times the time in the clip. Track paths start at the object with the
    /// Animator, so "panel" must be its child.
    /// </summary>
    const string Door = """
        <Animator>
          <Parameter name="IsOpen"/>
          <Parameter name="Shake" value="trigger"/>
          <Parameter name="Level" value="0"/>
          <State name="Closed"><Track of="panel.localPosition.y" curve="0 0"/><Way to="Open" if="IsOpen"/><Way to="High" if="Level>2"/></State>
          <State name="Open">
            <Track of="panel.localPosition.y" curve="0 0 0 3, 1 3 3 0"/>
            <Event at="0" call="OnBegan"/>
            <Event at="0.5" call="OnHalf"/>
            <Event at="1" call="OnOpen"/>
            <Way to="Closed" if="!IsOpen" atEnd="true"/>
          </State>
          <State name="High"><Way to="Exit"/></State>
          <State name="Shaking" length="0.2"><Way to="Closed"/></State>
          <Any to="Shaking" if="Shake"/>
        </Animator>
        """;

    /// <summary>
    /// The methods are private and have no caller in C#: the Event elements of the graph call them
    /// by name, so a new name must be changed in both places.
    /// </summary>
    sealed class Porter : Component
    {
        public readonly List<string> Calls = [];
        void OnBegan() => Calls.Add("began");
        void OnHalf() => Calls.Add("half");
        void OnOpen() => Calls.Add("open");
    }

    /// <summary>
    /// Field initialisers run before the constructor's body, so the host is up before the first
    /// scene object is made.
    /// </summary>
    readonly HeadlessHost host = HeadlessHost.Start();
    readonly Animator animator;
    readonly Porter porter;
    readonly Transform panel;

    public AnimatorTests()
    {
        var door = new SceneObject("door");
        porter = door.Add<Porter>();
        panel = new SceneObject("panel", door.Transform).Transform;
        animator = door.Add<Animator>();
        animator.Use(AnimatorGraph.Parse(Door));
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void ParametersLeadFromClipToClipAndKeysCallMethods()
    {
        host.Frame(5);
        Assert.Equal("Closed", animator.CurrentState);
        animator.SetBool("IsOpen", true);
        host.Frame();
        Assert.Equal("Open", animator.CurrentState);
        host.Run(0.5);
        Assert.Equal(1.5f, panel.LocalPosition.Y, 0.1f);
        Assert.Equal(["began", "half"], porter.Calls);
        animator.SetBool("IsOpen", false);
        // About 0.9 seconds into the clip the condition already holds, but atEnd keeps the way
        // shut until 1. The next 0.2 seconds pass the end, where OnOpen is still called before the
        // state changes.
        host.Run(0.4);
        Assert.Equal("Open", animator.CurrentState);
        host.Run(0.2);
        Assert.Equal("Closed", animator.CurrentState);
        Assert.Equal(["began", "half", "open"], porter.Calls);
        // Exactly 0, because Closed has a track of its own that sets the height.
        Assert.Equal(0, panel.LocalPosition.Y);
    }

    [Fact]
    public void ATriggerIsUsedUpAndAWayToExitEndsTheMachine()
    {
        var exits = 0;
        animator.Exited += () => exits++;
        animator.SetTrigger("Shake");
        host.Frame();
        Assert.Equal("Shaking", animator.CurrentState);
        // Shaking lasts 0.2 seconds and then goes to Closed. Were the trigger still set, the way
        // from Any would lead straight back to Shaking.
        host.Run(0.3);
        Assert.Equal("Closed", animator.CurrentState);
        // 3 is more than 2, which leads to High. Its way to Exit has no condition, so the machine
        // ends there: the state's name is empty and Exited has been raised once.
        animator.SetInteger("Level", 3);
        host.Frame(3);
        Assert.Equal(("", 1), (animator.CurrentState, exits));
    }

    [Fact]
    public void AnUpdateOfNoTimeShowsTheStateAtOnceAndClipsRunBackwards()
    {
        animator.SetBool("IsOpen", true);
        animator.Update(0);
        Assert.Equal("Open", animator.CurrentState);
        Assert.Equal(0, panel.LocalPosition.Y);
        // Two seconds bring the one-second clip to its end. Going back 0.6 from there gives time
        // 0.4 and height 1.2, and passes the event at 0.5 again but not the one at 1.
        host.Run(2);
        porter.Calls.Clear();
        animator.Speed = -1;
        host.Run(0.6);
        Assert.Equal(1.2f, panel.LocalPosition.Y, 0.1f);
        Assert.Equal(["half"], porter.Calls);
        Assert.True(animator.CurrentSpeed < 0);
    }

    [Theory]
    [InlineData("<Animator>\n<State name='A'><Way to='B'/></State></Animator>", "line 2", "there is no state B")]
    [InlineData("<Animator>\n\n<State name='A'><Way to='A' if='IsOn'/></State></Animator>", "line 3", "there is no parameter IsOn")]
    [InlineData("<Animator>\n<State name='A'><Track of='x' curve='zero'/></State></Animator>", "line 2", "curve")]
    [InlineData("<Animator/>", "line 1", "there is no State")]
    public void ABrokenFileNamesTheLine(string text, string line, string expected)
    {
        var error = Assert.Throws<FormatException>(() => AnimatorGraph.Parse(text, "content/animations/Door.xml"));
        Assert.Contains($"content/animations/Door.xml, {line}", error.Message);
        Assert.Contains(expected, error.Message);
    }

    [Fact]
    public void ATimelinePlaysOnceAndTellsItsEnd()
    {
        var timeline = porter.Object.Add<Timeline>();
        timeline.Use(AnimatorGraph.Parse("<Animator><State name='Show' length='1'><Track of='panel.active' curve='0 1, 0.5 0'/></State></Animator>"));
        var ends = 0;
        timeline.Finished += () => ends++;
        timeline.Play();
        // At 0.9 the key at 0.5 has switched the panel off, but the length of 1 is not yet
        // reached. Two more seconds must not bring a second end.
        host.Run(0.9);
        Assert.Equal((false, 0), (panel.Object.ActiveSelf, ends));
        host.Run(2);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void MovingThingsAllocatesNothing()
    {
        animator.SetBool("IsOpen", true);
        // These frames take in the change of state and OnBegan, whose list grows and so allocates;
        // both must lie before the first count.
        host.Frame(5);
        var before = GC.GetAllocatedBytesForCurrentThread();
        // Until shortly before the next key.
        host.Frame(20);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
