namespace Nimbo;

/// <summary>One open chat. What is sent, the player's own words included, comes back as a new message.</summary>
public interface IChat : IDisposable
{
    Signal<ChatMessage> OnNewMessage { get; }

    /// <summary>Somebody has changed or deleted a message that was told before, or taken the gift in it.</summary>
    Signal<ChatMessage> OnMessageChanged { get; }

    /// <summary>The oldest message first.</summary>
    Signal<List<ChatMessage>> OnGetHistory { get; }

    string ChatID { get; }

    /// <summary>Empty for a group's chat.</summary>
    string[] PrivateChatMembers { get; }

    /// <summary>Loads the history and looks for new messages until the chat is disposed of.</summary>
    void Load();
    void SetMaxMessagesCount(int count);
    void SetUpdateIntervalMiliseconds(float interval);
    void SendMessage(NimboSendTextMessageRequest request, Action<NimboSendChatMessageResult>? result);
    void SendSticker(NimboSendStickerMessageRequest request, Action<NimboSendChatMessageResult>? result);
    void SendItem(NimboSendItemMessageRequest request, Action<NimboSendChatMessageResult>? result);
    void GetChatHistory(Action<NimboGetMessagesFromChatResult>? result);
}
