namespace Nimbo.Core;

/// <summary>A row that can show any entry of its list.</summary>
public interface IScrollableItem<in T>
{
    void Display(T data);
}
