namespace Nimbo;

/// <summary>The names of the categories of one kind of item.</summary>
public sealed class Categories
{
    public string TitleKey = "";
    public List<string> List = [];
}
