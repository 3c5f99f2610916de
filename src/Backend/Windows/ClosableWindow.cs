namespace Nimbo.UI;

/// <summary>
/// Window frame with a back button, for content that is also embedded in pages and therefore can't close the window itself.
/// </summary>
public sealed class ClosableWindow : Component
{
    public void Close() => SceneObject.SetActive(false);

    /// <summary>Returns the area for the content.</summary>
    internal static RectTransform Add(RectTransform root, string title, float width, float height)
    {
        var page = Kit.Page(root, title, width, height);
        page.Back.Calls(root.SceneObject.AddComponent<ClosableWindow>(), nameof(Close));
        return Kit.Area(page.Content, "Inside").Filling(24f, 20f, 24f, 0f);
    }
}
