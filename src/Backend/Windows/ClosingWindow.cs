namespace Nimbo.UI;

/// <summary>The frame of a window whose content is also a part of pages, and so can't close itself.</summary>
public sealed class ClosingWindow : Component
{
    public void Close() => SceneObject.SetActive(false);

    /// <summary>Answers the place for the content.</summary>
    internal static RectTransform Add(RectTransform root, string title, float width, float height)
    {
        var page = Kit.Page(root, title, width, height);
        page.Back.Calls(root.SceneObject.AddComponent<ClosingWindow>(), nameof(Close));
        return Kit.Area(page.Content, "Inside").Filling(24f, 20f, 24f, 0f);
    }
}
