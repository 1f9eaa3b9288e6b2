// The scene, its clock and its loop are one for the whole program.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
