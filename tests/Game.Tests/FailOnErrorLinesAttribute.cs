using System.Reflection;
using Drayline.Game.Tests;
using Xunit.v3;

[assembly: FailOnErrorLines]

namespace Drayline.Game.Tests;

/// <summary>The game logs a failure and goes on, so a test would not notice. This adds to what else the test has to report.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class FailOnErrorLinesAttribute : BeforeAfterTestAttribute
{
    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        if (ErrorLog.TakeUnexpected() is { Count: > 0 } lines)
            Assert.Fail($"The game logged errors. If they belong to the test, say so with ErrorLog.Expect.\n{string.Join('\n', lines.Distinct())}");
    }
}
