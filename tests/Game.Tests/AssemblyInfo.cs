using Xunit.Sdk;
using Xunit.v3;

// The engine's platform is one static door, so these tests take turns.
[assembly: Parallelization(Mode = ParallelMode.None)]
