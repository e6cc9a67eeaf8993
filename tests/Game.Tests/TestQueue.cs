using System.Reflection;
using Drayline.Game.Tests;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestFramework(typeof(TestQueue))]

namespace Drayline.Game.Tests;

/// <summary>
/// Lets several processes share these tests. Each goes down the same list and runs what no other has taken, so all end at about the
/// same time, however long the single tests are. To take a test is to create its file in the folder that DRAYLINE_TEST_QUEUE names;
/// without that, a process runs them all.
/// </summary>
public sealed class TestQueue : XunitTestFramework
{
    protected override ITestFrameworkExecutor CreateExecutor(Assembly assembly) =>
        Environment.GetEnvironmentVariable("DRAYLINE_TEST_QUEUE") is { Length: > 0 } folder
            ? new Executor(new XunitTestAssembly(assembly, configFilePath: null), folder)
            : base.CreateExecutor(assembly);

    sealed class Executor(IXunitTestAssembly assembly, string folder) : XunitTestFrameworkExecutor(assembly)
    {
        public override async ValueTask RunTestCases(
            IReadOnlyCollection<IXunitTestCase> testCases, IMessageSink sink, ITestFrameworkExecutionOptions options,
            CancellationToken cancellationToken)
        {
            var report = new JoinedReport(sink);
            await base.RunTestCases([], report, options, cancellationToken);
            foreach (var test in testCases.OrderByDescending(IsLong).ThenBy(static test => test.TestCaseDisplayName, StringComparer.Ordinal))
            {
                if (!cancellationToken.IsCancellationRequested && Take(test))
                    await base.RunTestCases([test], report, options, cancellationToken);
            }
            report.Finish();
        }

        /// <summary>Whole evenings go first: taken last, one would keep its process busy long after the others have ended.</summary>
        static bool IsLong(IXunitTestCase test) => test.TestClassNamespace == typeof(Evening.WholeEveningTests).Namespace;

        bool Take(IXunitTestCase test)
        {
            var path = Path.Combine(folder, test.UniqueID);
            try
            {
                File.Open(path, FileMode.CreateNew, FileAccess.Write, FileShare.ReadWrite).Dispose();
                return true;
            }
            catch (IOException) when (File.Exists(path))
            {
                return false;
            }
        }
    }

    /// <summary>Reports many runs as one.</summary>
    sealed class JoinedReport(IMessageSink sink) : IMessageSink
    {
        readonly List<ITestAssemblyFinished> runs = [];

        public bool OnMessage(IMessageSinkMessage message)
        {
            if (message is ITestAssemblyFinished run)
                runs.Add(run);
            return message is ITestAssemblyFinished || (message is ITestAssemblyStarting && runs.Count > 0) || sink.OnMessage(message);
        }

        public void Finish() => sink.OnMessage(new TestAssemblyFinished
        {
            AssemblyUniqueID = runs[0].AssemblyUniqueID,
            FinishTime = runs[^1].FinishTime,
            ExecutionTime = runs.Sum(static run => run.ExecutionTime),
            TestsTotal = runs.Sum(static run => run.TestsTotal),
            TestsFailed = runs.Sum(static run => run.TestsFailed),
            TestsSkipped = runs.Sum(static run => run.TestsSkipped),
            TestsNotRun = runs.Sum(static run => run.TestsNotRun),
        });
    }
}
