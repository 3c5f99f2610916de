namespace Nimbo;

/// <summary>What catalogue items and owned ones have in common.</summary>
public abstract class NimboBaseItem
{
    public string ItemID = "";
    public string DisplayName = "";
    public string Description = "";

    /// <summary>The catalogue entry's first tag.</summary>
    public string Category = "";

    /// <summary>Names the class of the custom data.</summary>
    public string ItemClass = "";
    public string ExternalIconURL = "";
    public ItemType Type
    {
        get => type ??= Flags?.ItemType ?? Kind;
        set => type = value;
    }

    /// <summary>By currency code; "RM" is real money in cents.</summary>
    public Dictionary<string, uint>? Prices = [];

    /// <summary>As stored: packed, plain or absent.</summary>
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

    /// <summary>What the item's kind is when its custom data doesn't say.</summary>
    private protected virtual ItemType Kind => ItemType.ITEMS;

    /// <summary>Read at the first look: reading thousands at sign-in would hold up the picture.</summary>
    private protected NimboItemCustomData? Flags
    {
        get
        {
            if (!hasReadFlags)
                (flags, hasReadFlags) = (GetCustomData<NimboItemCustomData>(), true);
            return flags;
        }
    }

    /// <summary>Null when the item has none of this class.</summary>
    public virtual T? GetCustomData<T>()
        where T : NimboItemCustomData => Nimbo.CustomData.Read<T>(CustomData);

    public abstract NimboItemRecipe? GetRecipeData();
    public abstract List<NimboItemUpgradeState>? GetUpgradeList();

    /// <summary>The fields of the item's own class; empty when its class isn't known.</summary>
    public Dictionary<string, object?> GetCustomDataAsDictionary() =>
        Nimbo.CustomData.ClassOf(ItemClass) is { } type && Nimbo.CustomData.Read(CustomData, type) is { } record
            ? Nimbo.CustomData.ToDictionary(record, without: typeof(NimboItemCustomData))
            : [];

    /// <summary>The car, part or piece of clothing itself.</summary>
    public SceneObject? GetLinkedPrefab() => NimboScriptable.Get<LinkedPrefabData>().GetLinkedData(ItemID);

    public T? GetLinkedScriptable<T>()
        where T : DataAsset => NimboScriptable.Get<LinkedScriptableData>().GetScriptableData<T>(ItemID);
}
