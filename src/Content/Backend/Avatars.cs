using Nimbo;

namespace ZarnContent;

/// <summary>The built-in avatars. Some are free, others need a level or cost gems.</summary>
static class Avatars
{
    public static readonly IReadOnlyList<(string Id, Sprite Icon, int Level, int Gems)> Icons =
    [
        ("avatar_driver", Helmet("#FF7A2E", "#D83A06", "#FFFFFF"), 0, 0),
        ("avatar_wheel", Badge("#3E4C66", "#1B2334", ZarnKit.Icons.Wheel, "#FFD9A8", "#FF8A3A"), 0, 0),
        ("avatar_flag", Badge("#F2F4F8", "#AEB8CA", ZarnKit.Icons.Flag, "#10151F", "#2B3549"), 0, 0),
        ("avatar_car", Badge("#38A3FF", "#1247B8", ZarnKit.Icons.Car, "#FFFFFF", "#BFE0FF"), 0, 0),
        ("avatar_bolt", Badge("#7A3CFF", "#3A0FA0", ZarnKit.Icons.Bolt, "#FFF27A", "#FFB800"), 5, 0),
        ("avatar_star", Helmet("#2FD08A", "#0B7A52", "#FFE27A"), 10, 0),
        ("avatar_trophy", Badge("#1F7A54", "#083B2A", ZarnKit.Icons.Trophy, "#FFE08A", "#F09A12"), 20, 0),
        ("avatar_heart", Badge("#FFD3DE", "#FF8FAC", ZarnKit.Icons.Heart, "#FF3D68", "#C4103C"), 0, 20),
        ("avatar_crown", Helmet("#2A2F3C", "#0B0D13", "#FFC53D"), 0, 60),
    ];

    static Sprite Badge(string upper, string lower, Sprite sign, string signUpper, string signLower) =>
        new Painting("Avatar")
            .Add(p => p.Disc(12, 12, 12), upper, lower)
            .Add((VectorPicture)sign.Texture, signUpper, signLower, 0.62f)
            .ToSprite();

    /// <summary>A racing helmet from the side, with a stripe.</summary>
    static Sprite Helmet(string upper, string lower, string stripe) =>
        new Painting("Avatar")
            .Add(p => p.Disc(12, 12, 12), "#4A5A78", "#1A2233")
            .Add(p => p.Disc(11.6f, 11.4f, 7.6f).Polygon(4.6f, 14, 19, 14, 18.6f, 19.4f, 7, 19.4f), upper, lower)
            .Add(p => p.Polygon(9.6f, 4.1f, 12.6f, 3.9f, 8.2f, 18.9f, 6, 17.2f), stripe)
            .Add(p => p.Polygon(11.4f, 9, 19.4f, 9, 19.8f, 14.2f, 13, 14.6f), "#0A0E16")
            .Add(p => p.Polygon(12.4f, 9.8f, 18.6f, 9.8f, 18.8f, 11.4f, 12.9f, 11.8f), "#9FDCFF", "#3A78B8")
            .ToSprite();

    public static AvatarsTable Table =>
        new()
        {
            Avatars =
            [
                .. Icons.Select(avatar => new NimboSpriteAvatar
                {
                    ID = avatar.Id,
                    HasLevelLimit = avatar.Level > 0,
                    LevelLimit = avatar.Level,
                    Purchasable = avatar.Gems > 0,
                    Price = avatar.Gems > 0 ? new() { CurrencyID = "UQ", CurrencyValue = avatar.Gems } : null,
                }),
            ],
        };
}
