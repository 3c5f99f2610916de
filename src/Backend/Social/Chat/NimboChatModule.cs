namespace Nimbo;

/// <inheritdoc cref="INimboChat"/>
public sealed class NimboChatModule : NimboModule, INimboChat
{
    readonly List<ChatInstance> openChats = [];
    IProfile Profile = null!;
    FabChat FabChat = null!;

    public Signal<ChatDialogEntry> OnUnreadMessageClear { get; } = new();

    /// <summary>Set at sign-in.</summary>
    public ProfileChatData? ProfileChatData { get; set; }

    public string ServerID { get; private set; } = "";
    public string RegionID { get; private set; } = "";
    public bool IsModerator => ProfileChatData is { IsModerator: true };

    protected override void Init()
    {
        Profile = Get<NimboProfileModule>();
        FabChat = FabExecuter.Get<FabChat>();
    }

    /// <summary>Closes all chats. Otherwise, they would keep polling after another player has signed in.</summary>
    protected override void OnLogout()
    {
        foreach (var chat in openChats.ToArray())
            chat.Dispose();
        ProfileChatData = null;
    }

    internal void Register(ChatInstance chat)
    {
        if (!openChats.Contains(chat))
            openChats.Add(chat);
    }

    internal void Unregister(ChatInstance chat) => openChats.Remove(chat);

    public void SetServerID(string serverID) => ServerID = serverID;

    public void SetRegion(string regionID) => RegionID = regionID;

    // ---- Opening: each window gets its own instance, and disposes of it ----

    public List<ChatTitle> GetChatTitles() => [.. Enum.GetValues<ChatTitle>()];

    public ChatInstance GetOrCreateChat(ChatTitle title) =>
        GetOrCreateGroupChatByID(
            title switch
            {
                ChatTitle.GLOBAL => NimboConstants.ChatGlobalID,
                ChatTitle.SERVER => string.IsNullOrEmpty(ServerID) ? NimboConstants.ChatDefaultServer : ServerID,
                ChatTitle.REGIONAL => string.IsNullOrEmpty(RegionID) ? NimboConstants.ChatDefaultRegion : RegionID,
                _ => "",
            }
        );

    public ChatInstance GetOrCreateGroupChatByID(string chatID) =>
        new(
            new()
            {
                ChatID = chatID,
                Access = ChatAccess.GROUP,
                LoadMessagesCount = NimboConstants.MaxChatHistory,
            }
        );

    public ChatInstance GetOrCreatePrivateChatWithProfile(string profileID) =>
        new(
            new()
            {
                ChatID = GetChatIdBetweenTwoProfiles(profileID, Profile.ProfileID),
                PrivateChatMembers = [profileID, Profile.ProfileID],
                Access = ChatAccess.PRIVATE,
                LoadMessagesCount = NimboConstants.MaxChatHistory,
            }
        );

    public string GetChatIdBetweenTwoProfiles(string profileID, string otherProfileID) => PrivateChatID.Of(profileID, otherProfileID);

    // ---- Reading ----

    public void GetMessagesFromChat(string chatID, int maxCount, Action<NimboGetMessagesFromChatResult>? result) =>
        FabChat.GetMessages(chatID, maxCount).Report(result, (answer, r) => (r.ChatID, r.Messages) = (chatID, answer.Messages));

    public void GetStickersPack(Action<NimboGetStickersResult>? result) =>
        FabChat.GetStickersPack().Report(result, (answer, r) => r.Stickers = answer.Stickers);

    public void GetChatMembers(string chatID, Action<NimboGetChatMembersResult>? result) =>
        FabChat.GetMembers(chatID).Report(result, (answer, r) => r.Members = answer.Members);

    public void GetProfileDialogList(Action<NimboGetDialogListResult>? result) =>
        FabChat.GetDialogList(Profile.ProfileID).Report(result, (answer, r) => r.DialogList = answer.DialogList);

    public void GetProfileDialogBadge(Action<NimboBadgeResult>? result) =>
        FabChat.GetDialogBadge(Profile.ProfileID).Report(result, (answer, r) => r.Count = answer.Count);

    public void ClearDialogBadgeWithProfile(string profileID, Action<NimboClearDialogBadgeResult>? result) =>
        FabChat
            .ClearDialogEntryBadge(Profile.ProfileID, profileID)
            .Report(result, (answer, r) => r.UpdatedDialogEntry = answer, r => OnUnreadMessageClear.Raise(r.UpdatedDialogEntry!));

    // ---- Writing ----

    public void SendTextMessageToGroupChat(
        string chatID,
        NimboSendTextMessageRequest request,
        Action<NimboSendChatMessageResult>? result
    ) => SendToGroup(chatID, request, result);

    public void SendStickerMessageToGroupChat(
        string chatID,
        NimboSendStickerMessageRequest request,
        Action<NimboSendChatMessageResult>? result
    ) => SendToGroup(chatID, request, result);

    public void SendItemMessageToGroupChat(
        string chatID,
        NimboSendItemMessageRequest request,
        Action<NimboSendChatMessageResult>? result
    ) => SendToGroup(chatID, request, result);

    public void SendTextMessageToPrivateChat(
        string profileID,
        NimboSendTextMessageRequest request,
        Action<NimboSendChatMessageResult>? result
    ) => SendToProfile(profileID, request, result);

    public void SendStickerMessageToPrivateChat(
        string profileID,
        NimboSendStickerMessageRequest request,
        Action<NimboSendChatMessageResult>? result
    ) => SendToProfile(profileID, request, result);

    public void SendItemMessageToPrivateChat(
        string profileID,
        NimboSendItemMessageRequest request,
        Action<NimboSendChatMessageResult>? result
    ) => SendToProfile(profileID, request, result);

    void SendToGroup(string chatID, NimboSendChatMessageRequest request, Action<NimboSendChatMessageResult>? result) =>
        Send(new() { ChatID = chatID, Visibility = ChatAccess.GROUP }, request, result);

    void SendToProfile(string profileID, NimboSendChatMessageRequest request, Action<NimboSendChatMessageResult>? result) =>
        Send(
            new()
            {
                ChatID = GetChatIdBetweenTwoProfiles(Profile.ProfileID, profileID),
                Visibility = ChatAccess.PRIVATE,
                InterlocutorProfileID = profileID,
            },
            request,
            result
        );

    void Send(FunctionSendChatMessageRequest message, NimboSendChatMessageRequest request, Action<NimboSendChatMessageResult>? result)
    {
        message.SenderProfileID = Profile.ProfileID;
        message.ReceiverProfileID = request.TaggedProfileID;
        message.CustomData = request.CustomData;
        switch (request)
        {
            case NimboSendTextMessageRequest text:
                message.ContentType = MessageContent.MESSAGE;
                message.MessageBody = text.MessageBody;
                break;
            case NimboSendStickerMessageRequest sticker:
                message.ContentType = MessageContent.STICKER;
                message.StickerID = sticker.StickerID;
                break;
            case NimboSendItemMessageRequest item:
                message.ContentType = MessageContent.ITEM;
                message.ItemInstanceID = item.InstanceID;
                break;
        }
        FabChat.SendMessage(message).Report(result, (answer, r) => r.Message = answer.Message);
    }

    public void ChangeMessageText(string messageID, string chatID, string newText, Action<NimboModifyMessageResult>? result) =>
        FabChat
            .ChangeMessageText(Profile.ProfileID, messageID, chatID, newText)
            .Report(result, (answer, r) => r.ModifiedMessage = answer.ModifiedMessage);

    public void DeleteChatMessage(string messageID, string chatID, Action<NimboModifyMessageResult>? result) =>
        FabChat
            .DeleteMessageText(Profile.ProfileID, messageID, chatID)
            .Report(result, (answer, r) => r.ModifiedMessage = answer.ModifiedMessage);

    public void BanProfile(string profileID, string chatID, string reason, int banHours, Action<NimboBanProfileInChatResult>? result) =>
        FabChat.BanProfileInChat(Profile.ProfileID, profileID, chatID, banHours, reason).Report(result, (ban, r) => r.BanDetail = ban);

    public void ClaimItemFromChat(string chatID, string messageID, Action<NimboClaimItemFromMessageResult>? result) =>
        FabChat
            .ClaimItemFromMessage(Profile.ProfileID, messageID, chatID)
            .Report(result, (answer, r) =>
            {
                r.SenderProfileID = answer.OwnerID;
                r.GrantedItem = answer.Item is { } item ? PlayfabUtils.ToNimboInventoryItem(item) : null;
            });
}
