using Nimbo;

namespace ZarnServices;

/// <summary>What a designer would configure on the service. Each area adds its tables in a file of its own.</summary>
public sealed partial class BackendContent
{
    /// <summary>By version: "NimboItems", "NimboCurrency", "NimboBattlePass", "NimboCalendar".</summary>
    public Dictionary<string, List<CatalogItem>> Catalogs { get; init; } = [];

    /// <summary>By currency code.</summary>
    public Dictionary<string, uint> StartBalances { get; init; } = [];
    public ProfileLevelTable Levels { get; init; } = new();
    public AvatarsTable Avatars { get; init; } = new();
    public NimboRecipeContainer Recipes { get; init; } = new();
    public NimboItemUpgradesContainer Upgrades { get; init; } = new();
    public NimboLootboxTable Lootboxes { get; init; } = new();
    public List<Categories> Categories { get; init; } = [];

    /// <summary>No name may contain one of these words.</summary>
    public List<string> ForbiddenWords { get; init; } = [];

    /// <summary>What every client may read, by key.</summary>
    public Dictionary<string, NimboTitleData> TitleData { get; init; } = [];

    /// <summary>As the client gets them: JSON by title key.</summary>
    public Dictionary<string, string> CategoryTexts => Categories.ToDictionary(one => one.TitleKey, one => JsonPlugin.ToJson(one));

    public IReadOnlyList<CatalogItem> Catalog(string version) => Catalogs.GetValueOrDefault(version) ?? [];

    public CatalogItem Item(string id, string version = "NimboItems") =>
        Index(version).GetValueOrDefault(id)
        ?? throw new Refusal($"There is no item \"{id}\".", ErrorCode.ITEM_NOT_FOUND, PlayFabErrorCode.ItemNotFound);

    readonly Dictionary<string, Dictionary<string, CatalogItem>> indexes = [];

    Dictionary<string, CatalogItem> Index(string version)
    {
        if (!indexes.TryGetValue(version, out var index))
            indexes[version] = index = Catalog(version).ToDictionary(item => item.ItemId);
        return index;
    }
}
