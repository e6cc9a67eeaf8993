namespace Velmora.Utils;

public static class EnumHelper<T> where T : struct, Enum
{
    /// <summary>All values, the smallest first; negative ones come last.</summary>
    public static List<T> ToList() => [.. Enum.GetValues<T>()];
    /// <summary>Nothing in the game uses it today.</summary>
    public static List<T> ToListExcept(params IEnumerable<T> excludes) => [.. Enum.GetValues<T>().Except(excludes)];
    /// <summary>Nothing in the game uses it today.</summary>
    public static List<string> ToNames() => [.. Enum.GetNames<T>()];
    /// <summary>Nothing in the game uses it today.</summary>
    public static List<string> ListToNames(IEnumerable<T> enumList) => [.. enumList.Select(value => value.ToString())];
    public static string ToLowerInvariant(T val) => val.ToString().ToLowerInvariant();
    public static string ToUpperInvariant(T val) => val.ToString().ToUpperInvariant();
}
