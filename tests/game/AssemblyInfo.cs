using Xunit.Sdk;
using Xunit.v3;

// Managers are static, so the tests take turns.
[assembly: Parallelization(Mode = ParallelMode.None)]
