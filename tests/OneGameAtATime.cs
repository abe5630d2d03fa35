// A process holds one game. The classes are spread over several processes instead.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
