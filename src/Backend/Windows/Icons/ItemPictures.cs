namespace Nimbo.UI;

public static class ItemPictures
{
    /// <summary>A thing's photograph where the game has one, else its icon. The image may have shown another thing before.</summary>
    /// <param name="icon">The picture, unless it is that of the item tables.</param>
    public static void ShowThing(this Image image, string id, Sprite? icon = null)
    {
        var icons = NimboScriptable.Get<ItemsIcons>();
        (image.Texture, image.Color, image.CornerRadius) = (null, Color.White, 0f);
        image.Sprite = icon ?? icons.GetSprite(id);
        // With neither it would be a plain rectangle.
        image.Enabled = icons.ShowReal?.Invoke(id, image) == true || image.Sprite;
    }
}
