namespace Nimbo.UI;

public sealed class SelectStickerPopup : ChoosingPopup<ChatSticker>
{
    [Authored] public StickerScroller Scroller = null!;

    public ChatSticker? SelectedSticker => Selected;

    protected override void Load() => NimboModule.Get<NimboChatModule>().GetStickersPack(answer =>
    {
        if (!answer.IsSuccess) new PopupViewer().ShowFabError(answer.Error!);
        else if (!IsDestroyed) Display(Scroller, ChatPrefabs.StickerSlot, answer.Stickers);
    });

    public void SelectStickerHandler() => Send();

    internal static void Build(RectTransform root) =>
        Build(root, "STICKERS", "There are no stickers.", nameof(SelectStickerHandler), list =>
            root.SceneObject.AddComponent<SelectStickerPopup>(p => p.Scroller = list.Rows<StickerScroller>(0)));
}
