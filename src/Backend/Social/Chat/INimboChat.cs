namespace Nimbo;

/// <summary>Chats of everybody, of groups and between two players. Who may read and write where is decided by the backend.</summary>
public interface INimboChat
{
    /// <summary>After the callback.</summary>
    Signal<ChatDialogEntry> OnUnreadMessageClear { get; }

    /// <summary>What the window offers; the backend decides.</summary>
    bool IsModerator { get; }
    ProfileChatData? ProfileChatData { get; }
    ICoroutineRunner CoroutineRunner { get; }

    void SetServerID(string serverID);
    void SetRegion(string regionID);

    // None of these loads the chat yet.
    ChatInstance GetOrCreateChat(ChatTitle title);
    ChatInstance GetOrCreateGroupChatByID(string chatID);
    ChatInstance GetOrCreatePrivateChatWithProfile(string profileID);
    List<ChatTitle> GetChatTitles();

    /// <summary>The same for both.</summary>
    string GetChatIdBetweenTwoProfiles(string profileID, string otherProfileID);

    void GetProfileDialogList(Action<NimboGetDialogListResult>? result);
    void GetProfileDialogBadge(Action<NimboBadgeResult>? result);
    void ClearDialogBadgeWithProfile(string profileID, Action<NimboClearDialogBadgeResult>? result);

    /// <summary>The newest ones, the oldest of them first.</summary>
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

    /// <summary>The inventory module doesn't hear of the item.</summary>
    void ClaimItemFromChat(string chatID, string messageID, Action<NimboClaimItemFromMessageResult>? result);

    /// <summary>Who is there now.</summary>
    void GetChatMembers(string chatID, Action<NimboGetChatMembersResult>? result);
}
