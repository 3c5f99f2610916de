namespace Nimbo.UI;

public static class ChatTemplates
{
    public static ChatPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            ChatWindow = scenes.MakeWindowTemplate("Chat window", GlobalChatWindow.Build),
            SimpleChatView = scenes.MakeWindowTemplate("Simple chat", PrivateMessageView.Build),
            SimpleChatMessage = scenes.MakeWindowTemplate("Message", SimpleChatMessage.Build),
            BubbleChatMessage = scenes.MakeWindowTemplate("Message", BubbleChatMessage.Build),
            StickerSlot = scenes.MakeWindowTemplate("Sticker", StickerDrawer.Build),
            ItemSlot = scenes.MakeWindowTemplate("Gift", SimpleItemDrawer.Build),
            DialogSlot = scenes.MakeWindowTemplate("Dialog", DialogUI.Build),
        };
    }
}
