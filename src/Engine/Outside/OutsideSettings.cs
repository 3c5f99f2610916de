namespace ZarnEngine;

/// <summary>Keys and addresses of outside services. They come from the player's machine, never from the code.</summary>
public sealed record OutsideSettings
{
    public string AdvertsKey { get; init; } = "";
    public string RewardedUnit { get; init; } = "";
    public string InterstitialUnit { get; init; } = "";
    public string BannerUnit { get; init; } = "";
    public string RectangleUnit { get; init; } = "";

    /// <summary>Server for online play, as "host:port key". Without it, the game plays only on the player's own machine.</summary>
    public string GameServer { get; init; } = "";

    /// <summary>Whether the store gives its packs away, for testing.</summary>
    public bool TestPurchases { get; init; }

    /// <summary>Web page with the privacy policy and the terms. If empty, the game shows no links to it.</summary>
    public string PrivacyPage { get; init; } = "";

    /// <summary>Web page of the community. If empty, the garage shows no link to it.</summary>
    public string CommunityPage { get; init; } = "";

    /// <summary>
    /// Public pages that the game contacts to notice that it is offline, and to read the current time. If there are none, it does neither.
    /// </summary>
    public string[] ProbeAddresses { get; init; } = [];
}
