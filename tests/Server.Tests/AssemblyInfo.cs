// More threads only wait for each other, and take the processors from whatever else is tested.
[assembly: CollectionBehavior(MaxParallelThreads = 2)]
