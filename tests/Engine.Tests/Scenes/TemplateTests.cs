/*
 * Checks that XML templates become scene objects with filled components, that broken ones fail
 * with a useful message, and that whole scenes load and replace each other. Each test writes its
 * files into a temporary folder, starts a headless host on that folder and creates objects from
 * it; Make does all three for a Signpost. Warnings from the static log are gathered in a list on
 * the way. Dispose undoes the subscription, the host and the folder in that order.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Drayline.Engine.Tests.Scenes;

public enum Weather { Dry, Wet }

public sealed class Lamp : Component
{
    public float Power { get; set; }
    public event Action<int>? Broke;
    public void Break(int number) => Broke?.Invoke(number);
}

public sealed class TemplateTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("templates").FullName;
    readonly List<string> warnings = [];
    /// <summary>
    /// Stays null if a test fails before Start, hence the conditional call in Dispose.
    /// </summary>
    HeadlessHost? host;

    void Write(string path, string text)
    {
        var file = Path.Combine(folder, path + ".xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    void Start()
    {
        // Subscribes before the host starts, so that warnings from the start are kept as well.
        Log.Written += Keep;
        host = HeadlessHost.Start(new HostOptions { ContentFolder = folder });
    }

    void Keep(LogLevel level, string text)
    {
        if (level != LogLevel.Info)
            warnings.Add(text);
    }

    public void Dispose()
    {
        Log.Written -= Keep;
        host?.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    Signpost Make(string text)
    {
        // The file is written before the host starts, so the template is there from the beginning.
        Write("views/Signpost", text);
        Start();
        return Template.Create<Signpost>(folder: "views");
    }

    [Fact]
    public void ElementsAttributesAndIdsFillTheComponents()
    {
        // Attributes reach beyond the component itself: localPosition goes to its transform and
        // tag to its object. The twin names an id that comes only further down, so references must
        // be settled after the whole file is read.
        var post = Make("""
            <Signpost place="1 2.5 -3" paint="#FF0000" weather="wet" number="7" distances="201 402.5" glow="0 0, 1 2"
                      height="4" twin="second" localPosition="5 0 0" tag="sign">
              <Object id="pole" active="false">
                <Lamp id="mainLamp" power="60" broke="OnLampBroke"/>
              </Object>
              <Lamp id="lamps" power="1"/>
              <Lamp id="lamps" power="2" name="second lamp"/>
              <Object id="second" with="Lamp" power="3"/>
            </Signpost>
            """);

        Assert.Equal(new Vector3(1, 2.5f, -3), post.Place);
        Assert.Equal(new Colour(1, 0, 0), post.Paint);
        Assert.Equal((Weather.Wet, 7, 4f), (post.Weather, post.Number, post.Height));
        Assert.Equal([201, 402.5f], post.Distances);
        // The curve's last key is at 1 with the value 2, which must also hold for times after it,
        // such as 5.
        Assert.Equal(2, post.Glow!.Evaluate(5));
        Assert.Equal(5, post.Transform.Position.X);
        Assert.Equal("sign", post.Object.Tag);
        Assert.Equal(60, post.MainLamp.Power);
        Assert.Equal([1, 2], post.Lamps.Select(lamp => lamp.Power));
        Assert.Equal(3, post.Twin!.Power);
        Assert.False(post.Pole.ActiveSelf);
        // The lamp's event was tied to a method of the Signpost by name alone; breaking it with 2
        // must therefore add 2 clicks.
        post.MainLamp.Break(2);
        Assert.Equal(2, post.Clicks);

        // Create returns before the component has woken. Switching the object on wakes it, and by
        // then its lamp is in place.
        Assert.False(post.WokeWithLamp);
        post.Object.ActiveSelf = true;
        Assert.True(post.WokeWithLamp);
        // Tasks that other tests left behind report whenever memory is collected.
        Assert.DoesNotContain(warnings, static line => !line.StartsWith("A task that nobody awaits"));
    }

    [Theory]
    [InlineData("<Signpost>\n  <Lmap/>\n</Signpost>", "line 2", "no component Lmap. Is it Lamp?")]
    [InlineData("<Signpost>\n\n  <Lamp pwoer='3'/>\n</Signpost>", "line 3", "Lamp has no \"pwoer\". Is it power?")]
    [InlineData("<Signpost\n weather='hot'/>", "line 2", "\"hot\" is not one of Dry, Wet")]
    [InlineData("<Signpost place='1 2'/>", "line 1", "\"1 2\" are not 3 numbers")]
    [InlineData("<Signpost>\n<Signpost id='mainLamp'/>\n<Lamp broke='OnLampBroke'/></Signpost>", "line 2", "wants a Lamp")]
    [InlineData("<Signpost>\n<Lamp broke='OnNothing'/></Signpost>", "line 2", "no class above has a method OnNothing(Int32)")]
    [InlineData("<Signpost twin='nobody'/>", "line 1", "no Lamp with the id nobody")]
    [InlineData("<Signpost>\n<Lamp>\n</Signpost>", "line 3", "Lamp")]
    [InlineData("<Signpost>\nhello</Signpost>", "line", "hello")]
    public void ABrokenTemplateNamesFileLineAndWhatWasExpected(string text, string line, string expected)
    {
        var error = Assert.Throws<FormatException>(() => Make(text));
        // The message names the file relative to the content folder, not by its place in the
        // temporary directory.
        Assert.Contains("content/views/Signpost.xml", error.Message);
        Assert.Contains(line, error.Message);
        Assert.Contains(expected, error.Message);
    }

    [Fact]
    public void AnIdThatNobodyAskedForIsToldInTheLog()
    {
        Make("<Signpost>\n<Lamp id='_forgotten'/></Signpost>");
        // An unused id is only a warning: creation succeeds, and the log names the line and the
        // id.
        Assert.Contains(warnings, line => line.Contains("line 2") && line.Contains("_forgotten"));
    }

    [Fact]
    public void PartsAreTemplatesInsideTemplates()
    {
        Write("parts/StreetLamp", "<Lamp power='5' name='street'><Object name='base'/></Lamp>");
        // StreetLamp is no component but a file under parts. Its root gives the Lamp for the
        // field, and the attribute where it is used wins over the file's own, 9 over 5.
        var post = Make("<Signpost><StreetLamp id='mainLamp' power='9'/></Signpost>");
        Assert.Equal(9, post.MainLamp.Power);
        Assert.NotNull(post.MainLamp.Object.Find("base"));
    }

    [Fact]
    public void ACopyIsMadeOfTheSameElementAndTouchesNoFieldAbove()
    {
        var post = Make("<Signpost><Lamp id='mainLamp' power='5'/></Signpost>");
        var first = post.MainLamp;
        var copy = Template.Copy(first);
        Assert.Equal(5, copy.Power);
        Assert.Same(post.Transform, copy.Transform.Parent);
        // The copied element still has the id mainLamp, but copying must not assign the field
        // again.
        Assert.Same(first, post.MainLamp);
    }

    [Fact]
    public void AChangedFileIsReadAgain()
    {
        var post = Make("<Signpost number='1'/>");
        Write("views/Signpost", "<Signpost number='2'/>");
        // Sets the time of writing 5 seconds ahead, since two writes in quick succession could
        // otherwise bear the same time and hide the change.
        File.SetLastWriteTimeUtc(Path.Combine(folder, "views/Signpost.xml"), DateTime.UtcNow.AddSeconds(5));
        Assert.Equal(2, Template.Create<Signpost>(folder: "views").Number);
        Assert.Equal(1, post.Number);
    }

    [Fact]
    public void AMissingTemplateFailsItsCaller()
    {
        Start();
        Assert.Throws<FileNotFoundException>(() => Platform.Templates.Create("windows/../../etc/passwd"));
    }

    [Fact]
    public void ASceneWakesWhenAllItsPartsAreRead()
    {
        Write("scenes/Yard", "<Scene><Bulky/><Lamp name='lamp' active='false'/></Scene>");
        Write("scenes/Road", "<Scene><Lamp name='road lamp'/></Scene>");
        Start();
        // Must come before Load, where the scene's Bulky begins to wait for this task.
        Bulky.Reading = new TaskCompletionSource();
        var progress = new List<float>();
        var load = Platform.Scenes.Load("Yard", progress: new Sink(progress));
        host!.Frame(3);
        // The frames go by while Bulky still waits, and the scene must not count as loaded in the
        // meantime.
        Assert.False(Platform.Scenes.IsLoaded("Yard"));
        Bulky.Reading.SetResult();
        var scene = host.Await(load);

        // Waking had to wait for the reading: had Bulky woken earlier, it would have recorded
        // false.
        Assert.True(scene.Find<Bulky>()!.WokeLoaded);
        Assert.Equal(0, progress[0]);
        Assert.Equal(1, progress[^1]);
        // Sorting must change nothing, so the reported progress never falls.
        Assert.Equal(progress.Order(), progress);

        var kept = new SceneObject("kept") { IsKept = true };
        Platform.Scenes.Active = scene;
        // Made while Yard is the active scene, so it goes with Yard when Road is loaded alone; the
        // object marked as kept survives.
        var gone = new SceneObject("gone");
        var road = host.Await(Platform.Scenes.Load("Road", SceneLoad.Alone));
        Assert.False(Platform.Scenes.IsLoaded("Yard"));
        Assert.Equal("Road", Platform.Scenes.Active.Name);
        Assert.True(kept.Alive());
        Assert.False(gone.Alive());
        Assert.NotNull(road.Find("road lamp"));
    }

    /// <summary>
    /// Adds each value at once on the reporting thread. Progress&lt;T&gt; would post its callbacks,
    /// which could then arrive late or out of order.
    /// </summary>
    sealed class Sink(List<float> values) : IProgress<float>
    {
        public void Report(float value) => values.Add(value);
    }
}
