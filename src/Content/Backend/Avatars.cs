using Nimbo;
using ZarnEngine;

namespace ZarnContent;

/// <summary>The built-in avatars: free ones, those that a level opens, and those for money.</summary>
static class Avatars
{
    public static readonly IReadOnlyList<(string Id, Sprite Icon, int Level, int Gems)> Icons =
    [
        ("avatar_driver", ZarnContent.Icons.Person, 0, 0),
        ("avatar_wheel", ZarnContent.Icons.Wheel, 0, 0),
        ("avatar_flag", ZarnContent.Icons.Flag, 0, 0),
        ("avatar_car", ZarnContent.Icons.Car, 0, 0),
        ("avatar_bolt", ZarnContent.Icons.Bolt, 5, 0),
        ("avatar_star", ZarnContent.Icons.Star, 10, 0),
        ("avatar_trophy", ZarnContent.Icons.Trophy, 20, 0),
        ("avatar_heart", ZarnContent.Icons.Heart, 0, 20),
        ("avatar_crown", ZarnContent.Icons.Crown, 0, 60),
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
