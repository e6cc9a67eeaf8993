using System.Globalization;

namespace Drayline.MVVM.Models.FestivalEvent;

/// <summary>
/// Where the player stands in the festival's chain. It is kept on this computer as digits: for each kind of truck which of the two won
/// last, then the number of the next race.
/// </summary>
public sealed class FestivalPosition
{
    readonly int[] _lastUsedCarIndices = [1, 1, 1, 1];

    public int CurrentRace { get; private set; }

    /// <summary>A damaged text is the beginning.</summary>
    public static FestivalPosition Read(string text, int races)
    {
        var position = new FestivalPosition();
        var kinds = position._lastUsedCarIndices.Length;
        if (text.Length <= kinds || text.AsSpan(0, kinds).ContainsAnyExcept('0', '1')
            || !int.TryParse(text.AsSpan(kinds), NumberStyles.None, CultureInfo.InvariantCulture, out var race))
            return position;
        for (var i = 0; i < kinds; i++)
            position._lastUsedCarIndices[i] = text[i] - '0';
        position.CurrentRace = race < races ? race : 0;
        return position;
    }

    /// <summary>Which of the two trucks of a kind the player gets next.</summary>
    public int NextTruck(CarsType kind) => 1 - _lastUsedCarIndices[(int)kind];

    public void Win(CarsType kind, int races)
    {
        _lastUsedCarIndices[(int)kind] = NextTruck(kind);
        CurrentRace = (CurrentRace + 1) % races;
    }

    public override string ToString() => string.Concat(_lastUsedCarIndices) + CurrentRace.ToString(CultureInfo.InvariantCulture);
}
