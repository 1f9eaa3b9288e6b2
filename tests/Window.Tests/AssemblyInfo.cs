// There is one screen with one mouse.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
