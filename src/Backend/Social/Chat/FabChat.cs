namespace Nimbo;

/// <summary>Backend calls for chats.</summary>
public sealed class FabChat : FabExecuter
{
    public BackendCall<FunctionChatMessagesResult> GetMessages(string chatID, int count) =>
        BackendCall.ToFunction<FunctionChatMessagesResult>(
            AzureFunctions.GetMessagesFromChat,
            new GetChatMessagesRequest { ChatID = chatID, Count = count }
        );

    public BackendCall<FunctionSendChatMessageResult> SendMessage(FunctionSendChatMessageRequest message) =>
        BackendCall.ToFunction<FunctionSendChatMessageResult>(AzureFunctions.SendMessageToChat, message);

    public BackendCall<FunctionModifyChatMessageResult> ChangeMessageText(string profileID, string messageID, string chatID, string text) =>
        BackendCall.ToFunction<FunctionModifyChatMessageResult>(
            AzureFunctions.ModifyChatMessage,
            new FunctionModifyChatMessageRequest
            {
                ProfileID = profileID,
                MessageID = messageID,
                ChatID = chatID,
                TextToEdit = text,
            }
        );

    public BackendCall<FunctionModifyChatMessageResult> DeleteMessageText(string profileID, string messageID, string chatID) =>
        BackendCall.ToFunction<FunctionModifyChatMessageResult>(
            AzureFunctions.DeleteChatMessage,
            new FunctionChatMessageRequest
            {
                ProfileID = profileID,
                MessageID = messageID,
                ChatID = chatID,
            }
        );

    public BackendCall<ChatBanDetail> BanProfileInChat(
        string profileID,
        string profileIDForBan,
        string chatID,
        int banHours,
        string reason
    ) =>
        BackendCall.ToFunction<ChatBanDetail>(
            AzureFunctions.BanProfileInChat,
            new ChatBanRequest
            {
                ProfileID = profileID,
                ProfileIDForBan = profileIDForBan,
                ChatID = chatID,
                BanHours = banHours,
                Reason = reason,
            }
        );

    public BackendCall<FunctionGetStickersPackResult> GetStickersPack() =>
        BackendCall.ToFunction<FunctionGetStickersPackResult>(AzureFunctions.GetChatStickersPack, new FunctionBaseRequest());

    public BackendCall<TransferItemResult> ClaimItemFromMessage(string profileID, string messageID, string chatID) =>
        BackendCall.ToFunction<TransferItemResult>(
            AzureFunctions.ClaimItemFormMessage,
            new FunctionChatMessageRequest
            {
                ProfileID = profileID,
                MessageID = messageID,
                ChatID = chatID,
            }
        );

    public BackendCall<FunctionChatMembersResult> GetMembers(string chatID) =>
        BackendCall.ToFunction<FunctionChatMembersResult>(AzureFunctions.GetChatMembers, new FunctionIDRequest { ID = chatID });

    // ---- Private conversations ----

    public BackendCall<FunctionGetDialogListResult> GetDialogList(string profileID) =>
        BackendCall.ToFunction<FunctionGetDialogListResult>(
            AzureFunctions.GetDialogList,
            new FunctionBaseRequest { ProfileID = profileID }
        );

    public BackendCall<FunctionBadgeResult> GetDialogBadge(string profileID) =>
        BackendCall.ToFunction<FunctionBadgeResult>(AzureFunctions.GetDialogDialogBadge, new FunctionBaseRequest { ProfileID = profileID });

    public BackendCall<ChatDialogEntry> ClearDialogEntryBadge(string profileID, string otherProfileID) =>
        BackendCall.ToFunction<ChatDialogEntry>(
            AzureFunctions.ClearDialogBadge,
            new FunctionIDRequest { ProfileID = profileID, ID = otherProfileID }
        );
}
