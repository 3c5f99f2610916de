namespace Nimbo;

/// <summary>Asks the backend to prepare the data of a player who has just signed in.</summary>
public sealed class FunctionPostLoginRequest : FunctionBaseRequest
{
    public bool NewlyCreated;
    public bool AuthGenerateName;
    public bool PreloadPlayerLevel;
    public bool PreloadAccountData;
    public bool PreloadClan;
    public string RandomNamePrefix = "";
    public NewlyCreatedCheck NewPlayerChecker;
    public LoadCatalogItems LoadItems;
}

/// <summary>The start-up data of the modules.</summary>
public sealed class FunctionPostLoginResult : IPreparedAnswer
{
    public string ProfileID = "";

    /// <summary>The player's name, including one that the backend has just generated.</summary>
    public string DisplayName = "";

    public string AvatarID = "";
    public string? ClanID;
    public string? ClanRoleID;
    public LevelInfo? PlayerLevelInfo;
    public GetCatalogItemsResult? ItemsResult;
    public Dictionary<string, string>? CategoriesResult;
    public List<string>? CurrencyPacksIDs;
    public List<string>? CalendarCatalogIDs;
    public List<string>? TicketsCatalogIDs;
    public ProfileChatData? ProfileChatData;
    public ClanEntity? ClanEntity;

    /// <summary>Whether the player is new, according to the backend. This overrides the login response.</summary>
    public bool OverridedNewPlayerValue;

    public NimboRecipeContainer? Recipes;
    public NimboItemUpgradesContainer? Upgrades;
    public NimboLootboxTable? LootboxTable;

    void IPreparedAnswer.Prepare() => ParsedCatalog.Prepare(ItemsResult, Recipes, Upgrades, LootboxTable);
}
