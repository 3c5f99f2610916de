namespace Nimbo;

public sealed class ChatBanDetail
{
    public string ChatID = "";
    public DateTime BannedUntil;
    public string BannedByModeratorID = "";
    public string Reason = "";
}

/// <summary>The player's chat permissions and bans, received at sign-in.</summary>
public sealed class ProfileChatData
{
    public bool IsModerator;
    public Dictionary<string, ChatBanDetail>? BanDictionary;

    /// <summary>Pass the backend's time, not the device's.</summary>
    public bool IsBanned(string chatID, DateTime serverTime) => GetBanDetail(chatID) is { } ban && serverTime.Ticks < ban.BannedUntil.Ticks;

    public ChatBanDetail? GetBanDetail(string chatID) => BanDictionary?.GetValueOrDefault(chatID);

    public void AddBan(string chatID, ChatBanDetail ban) => (BanDictionary ??= [])[chatID] = ban;
}
