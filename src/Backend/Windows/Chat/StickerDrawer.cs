using Nimbo.Core;

namespace Nimbo.UI;

public sealed class StickerDrawer : ChoiceDrawer<ChatSticker>, IScrollableItem<ChatSticker>
{
    public ChatSticker? Sticker => Shown;

    public void Display(ChatSticker sticker) => Display(sticker, sticker.ID, AvatarUtils.GetSprite(sticker));

    internal static void Build(RectTransform root)
    {
        var icon = BuildSlot(root, 88f);
        root.SceneObject.AddComponent<StickerDrawer>(d => d.Icon = icon);
    }
}
