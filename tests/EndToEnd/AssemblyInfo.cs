using Xunit.Sdk;
using Xunit.v3;

// There is one screen, with one pointer.
[assembly: Parallelization(Mode = ParallelMode.None)]
