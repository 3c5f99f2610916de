namespace ZarnTesting;

public static class Allocations
{
    const int Rounds = 5;
    const int CallsPerRound = 100;

    /// <summary>
    /// Returns the bytes that 100 calls allocate once everything is in place. That's the best of several rounds, because the runtime still
    /// prepares code in the first ones.
    /// </summary>
    public static long Of(Action action)
    {
        var least = long.MaxValue;
        for (var round = 0; round < Rounds && least > 0; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < CallsPerRound; i++)
                action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
