namespace Nimbo;

/// <summary>Category names of one kind of item.</summary>
public sealed class Categories
{
    public string TitleKey = "";
    public List<string> List = [];
}
