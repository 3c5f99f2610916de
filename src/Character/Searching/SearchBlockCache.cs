namespace ZarnCharacter;

/// <summary>Blocks that are used again and again.</summary>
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
