// The engine and the game have static state, so tests in the same process cannot run in parallel.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
