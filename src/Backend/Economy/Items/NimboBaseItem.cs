namespace Nimbo;

/// <summary>Common base of catalog items and owned items.</summary>
public abstract class NimboBaseItem
{
    public string ItemID = "";
    public string DisplayName = "";
    public string Description = "";

    /// <summary>First tag of the catalog entry.</summary>
    public string Category = "";

    /// <summary>Name of the custom-data class.</summary>
    public string ItemClass = "";

    public string ExternalIconURL = "";

    public ItemType Type
    {
        get => type ??= Flags?.ItemType ?? Kind;
        set => type = value;
    }

    /// <summary>Prices by currency code. "RM" is real money, in cents.</summary>
    public Dictionary<string, uint>? Prices = [];

    /// <summary>Custom data as stored: compressed, plain, or null.</summary>
    public string? CustomData;

    ItemType? type;
    NimboItemCustomData? flags;
    bool hasReadFlags;

    protected NimboBaseItem() { }

    private protected NimboBaseItem(CatalogItem entry)
    {
        ItemID = entry.ItemId;
        DisplayName = entry.DisplayName;
        Description = entry.Description;
        Category = entry.Tags is [var first, ..] ? first : NimboConstants.UndefinedCategory;
        ExternalIconURL = entry.ItemImageUrl;
        Prices = entry.VirtualCurrencyPrices;
        ItemClass = entry.ItemClass;
        CustomData = entry.CustomData;
    }

    /// <summary>Type of an item without custom data.</summary>
    private protected virtual ItemType Kind => ItemType.ITEMS;

    /// <summary>Parsed on first access: parsing thousands of items at sign-in would stall the frame.</summary>
    private protected NimboItemCustomData? Flags
    {
        get
        {
            if (!hasReadFlags)
            {
                flags = GetCustomData<NimboItemCustomData>();
                hasReadFlags = true;
            }
            return flags;
        }
    }

    /// <summary>Returns null if the item has no valid custom data.</summary>
    public virtual T? GetCustomData<T>()
        where T : NimboItemCustomData => Nimbo.CustomData.Read<T>(CustomData);

    public abstract NimboItemRecipe? GetRecipeData();
    public abstract List<NimboItemUpgradeState>? GetUpgradeList();

    /// <summary>Returns the fields that the item's own custom-data class adds. Empty if that class is unknown.</summary>
    public Dictionary<string, object?> GetCustomDataAsDictionary() =>
        Nimbo.CustomData.ClassOf(ItemClass) is { } type && Nimbo.CustomData.Read(CustomData, type) is { } record
            ? Nimbo.CustomData.ToDictionary(record, without: typeof(NimboItemCustomData))
            : [];

    /// <summary>Returns the car, part, or piece of clothing that the item stands for.</summary>
    public SceneObject? GetLinkedPrefab() => NimboScriptable.Get<LinkedPrefabData>().GetLinkedData(ItemID);

    public T? GetLinkedScriptable<T>()
        where T : DataAsset => NimboScriptable.Get<LinkedScriptableData>().GetScriptableData<T>(ItemID);
}
