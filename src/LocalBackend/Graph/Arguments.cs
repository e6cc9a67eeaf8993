using System.Globalization;

namespace Drayline.LocalBackend.Graph;

/// <summary>What a client sent with a root field. The schema has already checked names and types.</summary>
readonly struct Arguments(IReadOnlyDictionary<string, object?> values)
{
    public bool Has(string name) => values.GetValueOrDefault(name) is not null;

    public string Text(string name) => (string?)values.GetValueOrDefault(name) ?? "";

    public int Number(string name) => NumberOrNone(name) ?? 0;

    public int? NumberOrNone(string name) => (int?)values.GetValueOrDefault(name);

    public long LongNumber(string name) => Convert.ToInt64(values.GetValueOrDefault(name), CultureInfo.InvariantCulture);

    public bool Flag(string name) => values.GetValueOrDefault(name) is true;

    public T Choice<T>(string name) where T : struct, Enum =>
        Enum.TryParse<T>(Text(name), out var choice) ? choice : throw Refusal.OutOfStep($"{name} is missing");

    public Arguments Record(string name) => Read(values.GetValueOrDefault(name));

    /// <summary>Empty when the list was not sent; ask <see cref="Has"/> where that makes a difference.</summary>
    public IEnumerable<Arguments> Records(string name) => List(name).Select(Read);

    public float[] Reals(string name) => [.. List(name).Select(value => Convert.ToSingle(value, CultureInfo.InvariantCulture))];

    IEnumerable<object?> List(string name) => values.GetValueOrDefault(name) as IEnumerable<object?> ?? [];

    static Arguments Read(object? record) => new((IReadOnlyDictionary<string, object?>?)record ?? new Dictionary<string, object?>());
}
