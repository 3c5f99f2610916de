namespace Nimbo;

public static class ArrayUtils
{
    public static void Swap<T>(List<T> list, int i, int j) => (list[i], list[j]) = (list[j], list[i]);

    public static void Shuffle<T>(List<T> list) => Game.Random.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list));
}
