using System.Text.Json;
using ZarnEngine;

namespace ZarnServices;

/// <summary>Sets a game's outside services to implementations that need no third-party provider.</summary>
public static class LocalOutside
{
    const string SettingsFile = "services.json";

    public static void Provide(Game game)
    {
        game.Outside.Settings = ReadSettings(game.Storage);
        game.Outside.Adverts = new LocalAdverts(game);
        game.Outside.Purchases = new LocalPurchases(game);
        game.Outside.Analytics = new LocalAnalytics();
        game.Outside.Downloads = new HttpDownloads();
        game.Outside.Connectivity = new HttpProbe(game.Outside.Settings);
        game.Outside.VoiceChat = new AccountVoiceChat(game);
        game.Outside.Speech = new SystemSpeech();
        game.Outside.Links = new SystemLinks();
        game.Outside.Notifications = new StoredNotifications(game.Storage);
    }

    static OutsideSettings ReadSettings(DataFolder folder)
    {
        try
        {
            return folder.ReadText(SettingsFile) is { } text
                ? Check(JsonSerializer.Deserialize<OutsideSettings>(text, JsonSerializerOptions.Web) ?? new())
                : new();
        }
        catch (JsonException e)
        {
            Log.Error($"{SettingsFile} can't be read ({e.Message}): the outside services run without settings.");
            return new();
        }
    }

    /// <summary>Replaces missing values, and drops invalid addresses.</summary>
    static OutsideSettings Check(OutsideSettings read)
    {
        string[] addresses = [.. (read.ProbeAddresses ?? []).Where(static one => one is not null)];
        foreach (var one in addresses)
            if (!IsPage(one))
                Log.Warning($"{SettingsFile}: \"{one}\" is no address of a page; it isn't asked.");
        return new()
        {
            AdvertsKey = read.AdvertsKey ?? "",
            RewardedUnit = read.RewardedUnit ?? "",
            InterstitialUnit = read.InterstitialUnit ?? "",
            BannerUnit = read.BannerUnit ?? "",
            RectangleUnit = read.RectangleUnit ?? "",
            GameServer = read.GameServer ?? "",
            TestPurchases = read.TestPurchases,
            PrivacyPage = PageOf(read.PrivacyPage),
            CommunityPage = PageOf(read.CommunityPage),
            ProbeAddresses = Array.FindAll(addresses, IsPage),
        };
    }

    static string PageOf(string? address)
    {
        if (string.IsNullOrEmpty(address) || IsPage(address))
            return address ?? "";
        Log.Warning($"{SettingsFile}: \"{address}\" is no address of a page; it isn't shown.");
        return "";
    }

    static bool IsPage(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);
}
