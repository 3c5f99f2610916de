namespace ZarnCharacter;

/// <summary>A pool of search blocks.</summary>
public sealed class SearchBlockCache(SearchPointData data)
{
    readonly Stack<SearchBlock> free = [];

    public SearchBlock Take() => free.TryPop(out var block) ? block : new(data);

    public void Give(SearchBlock block)
    {
        block.Clear();
        free.Push(block);
    }
}
