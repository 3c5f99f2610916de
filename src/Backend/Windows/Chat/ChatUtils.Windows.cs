using Nimbo.UI;

namespace Nimbo;

public static partial class ChatUtils
{
    /// <summary>Opens a chat in a small window beside the car, in place of any chat that was open there.</summary>
    public static void ShowSimpleChat(IChat chat)
    {
        var template = NimboScriptable.Get<ChatPrefabs>().SimpleChatView;
        if (UIView.GetInstance(template) is { ActiveSelf: true })
            UIView.HideWindow(template);
        UIView.ShowWindow(template).GetComponent<PrivateMessageView>()!.Open(chat);
    }
}
