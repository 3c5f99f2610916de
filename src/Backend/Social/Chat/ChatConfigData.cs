using System.Text.Json.Serialization;

namespace Nimbo;

/// <summary>Chat settings of the backend. Values that aren't set fall back to the defaults.</summary>
public sealed class ChatConfigData
{
    public const int MAX_HISTORY_LENGTH = 1000;
    public const int MaxMessageLength = 3000;
    public const int DefaultMessageLength = 256;

    /// <summary>Ten days, in seconds.</summary>
    public const int DefaultMessageTTL = 864000;

    public const int DefaultAutoBanSeconds = 1800;
    public const int DefaultDontRemoveCount = 100;
    public const string DefaultCensorChar = "*";
    public const string DefaultBanNotificationTemplate = "Moderator {0} banned user {1} for {2} hours due to - {3}";
    public const string DefaultAutoBanReason = "Obscene language in the chat";
    public const string SystemBanNotificationTemplate = "Profile {0} was banned for {1} seconds from chat for {2}";

    const int Forever = -1;

    public int MaxCharCountPerMessage;

    /// <summary>Stored configurations spell the key with a Cyrillic letter.</summary>
    [JsonPropertyName("Sti\u0441kers")]
    public List<ChatSticker>? Stickers;

    public NimboTTL GeneralChatTTL;
    public int? GeneralChatSecondsTTL;
    public int? GeneralChatDontRemoveCount;
    public NimboTTL PrivateChatTTL;
    public int? PrivateChatSecondsTTL;
    public int? PrivateChatDontRemoveCount;
    public bool AutomaticModeration;
    public List<string>? AdditionalBadWorldList;
    public string CensorChar = "";
    public bool AutoBan;
    public int AutoBanSeconds;
    public string AutoBanReason = "";
    public bool BanNotification;
    public string BanNotificationTemplate = "";

    /// <summary>In seconds, or -1 for no limit.</summary>
    public int GetGeneralTTL() => GeneralChatTTL == NimboTTL.CUSTOM_VALUE ? GeneralChatSecondsTTL ?? Forever : Forever;

    public int GetPrivateTTL() => PrivateChatTTL == NimboTTL.CUSTOM_VALUE ? PrivateChatSecondsTTL ?? Forever : Forever;

    /// <summary>Number of newest messages that are never removed.</summary>
    public int GetDontRemoveCount(ChatAccess access) =>
        (access == ChatAccess.GROUP ? GeneralChatDontRemoveCount : PrivateChatDontRemoveCount) ?? DefaultDontRemoveCount;

    public int GetMaxCharCount() => MaxCharCountPerMessage <= 0 ? DefaultMessageLength : Math.Min(MaxCharCountPerMessage, MaxMessageLength);

    public int GetAutoBanDuration() => AutoBanSeconds > 0 ? AutoBanSeconds : DefaultAutoBanSeconds;

    public string GetCensorChar() => CensorChar.Length > 0 ? CensorChar : DefaultCensorChar;

    public string GetBanNotificationTemplate() =>
        BanNotificationTemplate.Length > 0 ? BanNotificationTemplate : DefaultBanNotificationTemplate;

    public string GetAutoBanReason() => AutoBanReason.Length > 0 ? AutoBanReason : DefaultAutoBanReason;

    public List<string> GetBadWordList() => AdditionalBadWorldList ??= [];

    public void AddBadWord(string word)
    {
        if (!GetBadWordList().Contains(word))
            GetBadWordList().Add(word);
    }

    public void RemoveBadWord(string word) => AdditionalBadWorldList?.Remove(word);

    public void AddSticker(ChatSticker sticker) => (Stickers ??= []).Add(sticker);

    public void RemoveSticker(ChatSticker sticker) => Stickers?.Remove(sticker);

    public bool StickerExist(string stickerID) => Stickers?.Exists(sticker => sticker.ID == stickerID) == true;
}
