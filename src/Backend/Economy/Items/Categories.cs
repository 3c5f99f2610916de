namespace Nimbo;

/// <summary>Category names for items, packs, lootboxes or events.</summary>
public sealed class Categories
{
    public string TitleKey = "";
    public List<string> List = [];
}
