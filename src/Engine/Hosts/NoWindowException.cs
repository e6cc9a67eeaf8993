using System.Text.RegularExpressions;

namespace Velmora.Engine.Hosts;

/// <summary>No window can be opened here. The message is written for the player.</summary>
public sealed partial class NoWindowException(string message) : Exception(message)
{
    /// <summary>
    /// Whether a line of the graphics library's log, while it opens a window, tells that it gets none. It then goes on without one and crashes.
    /// </summary>
    public static bool IsToldBy(string line) => NoWindowLine().IsMatch(line);

    // No API, no such version, no such pixels; and the systems' own troubles with OpenGL, but not those with a cursor or a title.
    [GeneratedRegex("^GLFW: (Failed to initialize|Error: (65542|65543|65545|65544 Description: (GLX|WGL|EGL|NSGL))\\b)")]
    private static partial Regex NoWindowLine();
}
