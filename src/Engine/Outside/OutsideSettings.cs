namespace ZarnEngine;

/// <summary>Keys and addresses of outside services. They come from the player's machine, never from the code.</summary>
public sealed record OutsideSettings
{
    public string AdvertsKey { get; init; } = "";
    public string RewardedUnit { get; init; } = "";
    public string InterstitialUnit { get; init; } = "";
    public string BannerUnit { get; init; } = "";
    public string RectangleUnit { get; init; } = "";

    /// <summary>The server of online play: "host:port key". Without it only the player's own machine plays.</summary>
    public string GameServer { get; init; } = "";

    /// <summary>Sells the store's packs for nothing, to try it.</summary>
    public bool TestPurchases { get; init; }

    /// <summary>The web page that says what is kept of a player and what he agrees to; none hides the ways to it.</summary>
    public string PrivacyPage { get; init; } = "";

    /// <summary>The page where players meet; without it the garage shows no way there.</summary>
    public string CommunityPage { get; init; } = "";

    /// <summary>Two public pages by which the game notices that it is offline; none switches that off.</summary>
    public string[] ProbeAddresses { get; init; } = [];
}
