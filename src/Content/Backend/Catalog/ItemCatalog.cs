using Nimbo;

namespace ZarnContent;

/// <summary>The catalog "NimboItems": everything that players can own.</summary>
static class ItemCatalog
{
    static readonly Lazy<Dictionary<string, CatalogItem>> made = new(Make);

    /// <summary>
    /// The items by ID, in the order of the game's lists. Gift boxes aren't included, since they only contain these items.
    /// </summary>
    public static IReadOnlyDictionary<string, CatalogItem> Items => made.Value;

    static Dictionary<string, CatalogItem> Make()
    {
        var items = new Dictionary<string, CatalogItem>();
        Add(CarItems.Make());
        foreach (var car in CarItems.Cars)
        {
            Add(PaintItems.Make(car.Id));
            Add(PartItems.Make(car));
            Add(UpgradeItems.MakeLevels(car));
        }
        Add(UpgradeItems.MakeResources());
        Add(CharacterItems.Make());
        Add(BoosterItems.Make());
        Add(RecipeItems.Make(items));
        Add(Packs.Make());
        Add(Boxes.Make());
        return items;

        void Add(IEnumerable<CatalogItem> entries)
        {
            foreach (var entry in entries.ToList())
                items.Add(entry.ItemId, entry);
        }
    }

    public static List<Categories> Categories =>
        [
            new()
            {
                TitleKey = "NimboCategories",
                List =
                [
                    "cars",
                    .. CarLook.All.Select(look => look.Category),
                    "upgrade",
                    .. UpgradeItems.ResourceCategories,
                    .. CharacterItems.Categories,
                    "mainreward",
                    "spinreward",
                    "recipe",
                ],
            },
            new() { TitleKey = "NimboPackCategories", List = ["packs"] },
            new() { TitleKey = "NimboLutBoxesCategories", List = ["boxes", "gift"] },
        ];
}
