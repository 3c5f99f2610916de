using Nimbo.UI;

namespace Nimbo;

public static partial class ChatUtils
{
    /// <summary>In a window of its own beside the car; a chat that was open there is closed.</summary>
    public static void ShowSimpleChat(IChat chat)
    {
        var template = NimboScriptable.Get<ChatPrefabs>().SimpleChatView;
        if (UIView.GetInstance(template) is { ActiveSelf: true })
            UIView.HideWindow(template);
        UIView.ShowWindow(template).GetComponent<PrivateMessageView>()!.Open(chat);
    }
}
