using Nimbo;

namespace ZarnServices;

/// <summary>Everything that a designer would configure on the service. Each area adds its tables in its own partial file.</summary>
public sealed partial class BackendContent
{
    /// <summary>Items by catalog version: "NimboItems", "NimboCurrency", "NimboBattlePass", "NimboCalendar".</summary>
    public Dictionary<string, List<CatalogItem>> Catalogs { get; init; } = [];

    /// <summary>Balances of a new player by currency code.</summary>
    public Dictionary<string, uint> StartBalances { get; init; } = [];

    public ProfileLevelTable Levels { get; init; } = new();
    public AvatarsTable Avatars { get; init; } = new();
    public NimboRecipeContainer Recipes { get; init; } = new();
    public NimboItemUpgradesContainer Upgrades { get; init; } = new();
    public NimboLootboxTable Lootboxes { get; init; } = new();
    public List<Categories> Categories { get; init; } = [];

    /// <summary>Words that names must not contain, and that chats censor.</summary>
    public List<string> ForbiddenWords { get; init; } = [];

    /// <summary>Data that every client may read, by key.</summary>
    public Dictionary<string, NimboTitleData> TitleData { get; init; } = [];

    /// <summary>Categories as they are sent to clients: JSON by title key.</summary>
    public Dictionary<string, string> CategoryTexts => Categories.ToDictionary(one => one.TitleKey, one => JsonPlugin.ToJson(one));

    public IReadOnlyList<CatalogItem> Catalog(string version) => Catalogs.GetValueOrDefault(version) ?? [];

    public CatalogItem? Find(string id, string version = "NimboItems") => Index(version).GetValueOrDefault(id);

    public CatalogItem Item(string id, string version = "NimboItems") =>
        Find(id, version) ?? throw new Refusal($"There is no item \"{id}\".", ErrorCode.ITEM_NOT_FOUND, PlayFabErrorCode.ItemNotFound);

    readonly Dictionary<string, Dictionary<string, CatalogItem>> indexes = [];

    Dictionary<string, CatalogItem> Index(string version)
    {
        if (!indexes.TryGetValue(version, out var index))
            indexes[version] = index = Catalog(version).ToDictionary(item => item.ItemId);
        return index;
    }
}
