using Drayline.LocalBackend.Graph;

namespace Drayline.LocalBackend;

/// <summary>Everything that a client can ask for, by the name of its root field.</summary>
static class Operations
{
    public static IReadOnlyDictionary<string, Operation> All { get; } = new Dictionary<string, Operation>();
}
