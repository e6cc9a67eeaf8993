/*
 * Checks which log lines NoWindowException.IsToldBy takes as a sign that no window can be opened,
 * and which errors the program can live with.
 */
using Velmora.Engine.Hosts;

namespace Drayline.Engine.Tests.Hosts;

public sealed class NoWindowExceptionTests
{
    /// <summary>
    /// The error number alone does not decide: 65544 ends the start when EGL fails to create a
    /// context, but not when X11 fails to create the icon.
    /// </summary>
    [Theory]
    [InlineData("GLFW: Failed to initialize GLFW", true)]
    [InlineData("GLFW: Error: 65542 Description: GLX: GLX extension not found", true)]
    [InlineData("GLFW: Error: 65543 Description: WGL: OpenGL profile requested but WGL_ARB_create_context_profile is unavailable", true)]
    [InlineData("GLFW: Error: 65545 Description: NSGL: Failed to find a suitable pixel format", true)]
    [InlineData("GLFW: Error: 65544 Description: EGL: Failed to create context", true)]
    [InlineData("GLFW: Error: 65544 Description: X11: Failed to create the icon", false)]
    [InlineData("GLFW: Error: 65548 Description: Wayland: The platform does not provide the window position", false)]
    [InlineData("FILEIO: [a file] Failed to open", false)]
    public void OnlyTheErrorsThatLeaveNoWindowEndTheStart(string line, bool isEnd) => Assert.Equal(isEnd, NoWindowException.IsToldBy(line));
}
