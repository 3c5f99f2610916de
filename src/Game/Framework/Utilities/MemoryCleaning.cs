using System.Collections;

namespace ZarnStudios;

/// <summary>Gives back what the last place used. The collection runs beside the game: no frame waits for it.</summary>
static class MemoryCleaning
{
    public static void Run()
    {
        Game.Current.Assets.ReleaseUnused();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>For managers that have just started: what they replace is still in use then.</summary>
    public static IEnumerator RunNextFrame()
    {
        yield return null;
        Run();
    }
}
