using Nimbo;

namespace ZarnContent;

/// <summary>The built-in avatars: free ones, those that a level opens, and those for money.</summary>
static class Avatars
{
    public static readonly IReadOnlyList<(string Id, Sprite Icon, int Level, int Gems)> Icons =
    [
        ("avatar_driver", ZarnKit.Icons.Person, 0, 0),
        ("avatar_wheel", ZarnKit.Icons.Wheel, 0, 0),
        ("avatar_flag", ZarnKit.Icons.Flag, 0, 0),
        ("avatar_car", ZarnKit.Icons.Car, 0, 0),
        ("avatar_bolt", ZarnKit.Icons.Bolt, 5, 0),
        ("avatar_star", ZarnKit.Icons.Star, 10, 0),
        ("avatar_trophy", ZarnKit.Icons.Trophy, 20, 0),
        ("avatar_heart", ZarnKit.Icons.Heart, 0, 20),
        ("avatar_crown", ZarnKit.Icons.Crown, 0, 60),
    ];

    public static AvatarsTable Table => new()
    {
        Avatars = [.. Icons.Select(avatar => new NimboSpriteAvatar
        {
            ID = avatar.Id,
            HasLevelLimit = avatar.Level > 0,
            LevelLimit = avatar.Level,
            Purchasable = avatar.Gems > 0,
            Price = avatar.Gems > 0 ? new() { CurrencyID = "UQ", CurrencyValue = avatar.Gems } : null,
        })],
    };
}
