namespace Nimbo.UI;

public partial class PopupViewer
{
    /// <param name="onModify">Receives the message after a change.</param>
    public void ShowMessagePopup(ChatMessage message, Action<ChatMessage>? onModify) =>
        Show<MessagePopup>(Templates.MessagePopup).Show(message, onModify);

    public void ShowStickersPopup(Action<ChatSticker> onSelect) => Show<SelectStickerPopup>(Templates.StickersPopup).Show(onSelect);

    public void ShowItemsPopup(Action<NimboInventoryItem> onSelect) => Show<SelectItemPopup>(Templates.ItemsPopup).Show(onSelect);
}
