namespace ZarnStudios;

/// <summary>A tab of the inventory, and the kinds of items in it.</summary>
/// <param name="Id">Id for the inventory manager: a category, or "char" and "ward" for the character's items.</param>
sealed record InventoryTab(string Id, string Name, Sprite Icon, params InventoryTab.Piece[] Pieces)
{
    /// <param name="Kind">Prefix of the item ids, and category of the camera.</param>
    /// <param name="Worn">Returns the item that the character wears, according to the cloud save.</param>
    /// <param name="Save">Stores a choice; null if the inventory manager does that.</param>
    /// <param name="IsOptional">Whether the player can take it off, by selecting it again.</param>
    public sealed record Piece(
        string Kind,
        string Title,
        Func<TitleDataManager, string> Worn,
        Event<string, string, Guid, uint>? Save = null,
        bool IsOptional = false
    );

    /// <summary>Returns the kind of an item such as "dress_2_m", or null if it can't be worn.</summary>
    public static Piece? PieceOf(string item) =>
        All.SelectMany(static tab => tab.Pieces).FirstOrDefault(piece => item.StartsWith(piece.Kind + "_", StringComparison.Ordinal));

    public const string Cars = "cars";
    public const string Resources = "res_eng";
    public const string Rims = "rims";
    public const string Body = "char";
    public const string Gender = "gen";

    public static readonly InventoryTab[] All =
    [
        new(Cars, "CARS", Icons.Car),
        new(Resources, "PARTS", Icons.Wrench),
        new(Rims, "RIMS", Icons.Tire),
        new(
            "ward",
            "CLOTHES",
            Icons.Bag,
            new Piece("dress", "DRESS", static save => save.currentCharDress, Events.Common.SaveDress),
            new Piece("pant", "PANT", static save => save.currentCharPants, Events.Common.SavePants),
            new Piece("shoe", "SHOES", static save => save.currentCharShoe, Events.Common.SaveShoe),
            new Piece("sock", "SOCKS", static save => save.currentCharSock, Events.Common.SaveSock, IsOptional: true)
        ),
        new(
            "act",
            "ACCESSORIES",
            Icons.Star,
            new Piece("mask", "MASK", static save => save.currentCharMask, Events.Common.SaveMask, IsOptional: true),
            new Piece("ear", "HEADBAND", static save => save.currentCharEar, Events.Common.SaveEar, IsOptional: true)
        ),
        new(
            Body,
            "DRIVER",
            Icons.Person,
            new Piece(Gender, "GENDER", static save => save.genStr == "m" ? "gen_1" : "gen_2"),
            new Piece("skin", "SKIN", static save => save.currentCharSkin),
            new Piece("hair", "HAIR", static save => save.currentCharHair)
        ),
    ];
}
