namespace Tests;

static class Memory
{
    /// <summary>
    /// What an act takes whenever it is done. It is done until it takes nothing, some times at most: a collection, which any of
    /// the other tests may cause, counts now and then as if it had taken something.
    /// </summary>
    public static long TakenBy(Action act)
    {
        long least = long.MaxValue;
        for (int i = 0; i < 10 && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            act();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
