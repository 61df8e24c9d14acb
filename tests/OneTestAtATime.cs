// A process holds one engine and one game, so its tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
