/*
 * Shows the times and speeds of a dyno run. Two tables pair each text with the figure it displays,
 * and both Setup and SetupWithPrevious walk them, so a new figure needs only a new row. Times and
 * speeds stay apart because a lower time is better but a higher speed is.
 */
using System.Globalization;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.Debugging;

/// <summary>The figures of one run, in colours when there is another run to compare with.</summary>
public sealed class DebugDynoResultsPanel : Component
{
    Text _from0To60 = null!, _from0To100 = null!, _from0To150 = null!, _from0To200 = null!;
    Text _quarterTime = null!, _halfTime = null!, _mileTime = null!;
    Text _quarterSpeed = null!, _halfSpeed = null!, _mileSpeed = null!, _topSpeed = null!;

    (Text Text, Func<DynoTestResults, float> Of)[] _Times =>
    [
        (_from0To60, static run => run.From0To60MPH), (_from0To100, static run => run.From0To100MPH),
        (_from0To150, static run => run.From0To150MPH), (_from0To200, static run => run.From0To200MPH),
        (_quarterTime, static run => run.QuaterTime), (_halfTime, static run => run.HalfTime), (_mileTime, static run => run.MileTime),
    ];

    (Text Text, Func<DynoTestResults, float> Of)[] _Speeds =>
    [
        (_quarterSpeed, static run => run.QuaterSpeed), (_halfSpeed, static run => run.HalfSpeed),
        (_mileSpeed, static run => run.MileSpeed), (_topSpeed, static run => run.TopSpeed),
    ];

    public void Setup(DynoTestResults results)
    {
        // The invariant culture keeps the decimal point the same on every computer. Colours are
        // left as they are.
        foreach (var (text, of) in _Times.Concat(_Speeds))
            text.Text = of(results).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>What became better is green, what became worse is red.</summary>
    public void SetupWithPrevious(DynoTestResults results, DynoTestResults previous)
    {
        Setup(results);
        // The previous time comes first, so a shorter one counts as a gain: 5.0 before and 4.5 now
        // compare as 1, which is good. A time of -1 before and 12 now is also a gain, since -1
        // counts as infinity; -1 in both stays white.
        foreach (var (text, of) in _Times)
            text.Colour = Judge(Lasting(of(previous)).CompareTo(Lasting(of(results))));
        foreach (var (text, of) in _Speeds)
            text.Colour = Judge(of(results).CompareTo(of(previous)));
    }

    // What is never reached takes longer than anything.
    static float Lasting(float time) => time < 0 ? float.PositiveInfinity : time;

    static Colour Judge(int gain) => gain == 0 ? Colour.White : Colour.Names[gain > 0 ? "good" : "bad"];
}
