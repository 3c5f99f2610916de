namespace Nimbo;

/// <summary>Public chats, group chats, and private chats between two players. The backend decides who may read and write.</summary>
public interface INimboChat
{
    /// <summary>Raised after a conversation has been marked as read, once the caller's callback has run.</summary>
    Signal<ChatDialogEntry> OnUnreadMessageClear { get; }

    /// <summary>Whether the chat window offers moderation. The backend checks the permission itself.</summary>
    bool IsModerator { get; }

    ProfileChatData? ProfileChatData { get; }
    ICoroutineRunner CoroutineRunner { get; }

    void SetServerID(string serverID);
    void SetRegion(string regionID);

    // The returned chats are empty until their Load method is called.
    ChatInstance GetOrCreateChat(ChatTitle title);
    ChatInstance GetOrCreateGroupChatByID(string chatID);
    ChatInstance GetOrCreatePrivateChatWithProfile(string profileID);
    List<ChatTitle> GetChatTitles();

    /// <summary>Returns the same ID regardless of the order of the two profiles.</summary>
    string GetChatIdBetweenTwoProfiles(string profileID, string otherProfileID);

    void GetProfileDialogList(Action<NimboGetDialogListResult>? result);
    void GetProfileDialogBadge(Action<NimboBadgeResult>? result);
    void ClearDialogBadgeWithProfile(string profileID, Action<NimboClearDialogBadgeResult>? result);

    /// <summary>Gets the newest messages, oldest first.</summary>
    void GetMessagesFromChat(string chatID, int maxCount, Action<NimboGetMessagesFromChatResult>? result);

    void SendTextMessageToGroupChat(string chatID, NimboSendTextMessageRequest request, Action<NimboSendChatMessageResult>? result);
    void SendStickerMessageToGroupChat(string chatID, NimboSendStickerMessageRequest request, Action<NimboSendChatMessageResult>? result);
    void SendItemMessageToGroupChat(string chatID, NimboSendItemMessageRequest request, Action<NimboSendChatMessageResult>? result);
    void SendTextMessageToPrivateChat(string profileID, NimboSendTextMessageRequest request, Action<NimboSendChatMessageResult>? result);
    void SendStickerMessageToPrivateChat(
        string profileID,
        NimboSendStickerMessageRequest request,
        Action<NimboSendChatMessageResult>? result
    );
    void SendItemMessageToPrivateChat(string profileID, NimboSendItemMessageRequest request, Action<NimboSendChatMessageResult>? result);
    void ChangeMessageText(string messageID, string chatID, string newText, Action<NimboModifyMessageResult>? result);
    void DeleteChatMessage(string messageID, string chatID, Action<NimboModifyMessageResult>? result);
    void BanProfile(string profileID, string chatID, string reason, int banHours, Action<NimboBanProfileInChatResult>? result);
    void GetStickersPack(Action<NimboGetStickersResult>? result);

    /// <summary>Claims a gift. Doesn't update the inventory module.</summary>
    void ClaimItemFromChat(string chatID, string messageID, Action<NimboClaimItemFromMessageResult>? result);

    /// <summary>Returns the players who have the chat open now.</summary>
    void GetChatMembers(string chatID, Action<NimboGetChatMembersResult>? result);
}
