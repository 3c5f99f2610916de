/*
 * Builds the backend calls behind the item catalog and leaves the callback, the cache and the
 * signals to NimboItemsModule. Most methods wrap one cloud function in a BackendCall with a typed
 * answer. PurchaseItem chains instead: it buys first, then for a pack calls a second function
 * whose currencies are joined with the bought instances. For other types it finishes without that
 * call, and Currencies is null.
 */
namespace Nimbo;

/// <summary>Items and currencies received through a purchase.</summary>
public sealed record Purchased(List<ItemInstance> Items, Dictionary<string, uint>? Currencies);

/// <summary>Backend calls for the item catalog.</summary>
public sealed class FabItems : FabExecuter
{
    /// <summary>
    /// Sent with currency purchases, real-money purchases and the game server's catalog load, so
    /// that they address the same catalog.
    /// </summary>
    public const string Catalog = "NimboItems";

    /// <summary>
    /// The answer implements IPreparedAnswer, so its catalog can already be parsed when
    /// NimboItemsModule.FetchAll reads it.
    /// </summary>
    public BackendCall<FunctionFetchItemsResult> FetchItems() =>
        BackendCall.ToFunction<FunctionFetchItemsResult>(AzureFunctions.FetchItems);

    /// <summary>
    /// Takes no item type, because the answer holds its lists by key.
    /// NimboItemsModule.GetCategories stores them and then picks the requested one.
    /// </summary>
    public BackendCall<FunctionGetCategoriesResult> GetCategories() =>
        BackendCall.ToFunction<FunctionGetCategoriesResult>(AzureFunctions.GetItemsCategories);

    public BackendCall<FunctionGetItemsResult> GetItems(ItemType type, string category) =>
        BackendCall.ToFunction<FunctionGetItemsResult>(
            AzureFunctions.GetFabItems,
            new FunctionGetItemsRequest { SpecificCategory = category, ItemType = type }
        );

    public BackendCall<FunctionGetItemByIDResult> GetItemByID(string itemID) =>
        BackendCall.ToFunction<FunctionGetItemByIDResult>(AzureFunctions.GetFabItemByID, new FunctionIDRequest { ID = itemID });

    /// <summary>Buys an item or a pack. For a pack, a second call returns the currencies that were in it.</summary>
    public BackendCall<Purchased> PurchaseItem(string profileID, string itemID, string currencyCode, int price, ItemType type) =>
        ItemPurchase
            .Buy(
                new()
                {
                    ItemId = itemID,
                    VirtualCurrency = currencyCode,
                    Price = price,
                    CatalogVersion = Catalog,
                }
            )
            .Then(bought =>
                type == ItemType.PACKS
                    ? BackendCall
                        .ToFunction<FunctionPostPurchaseResult>(
                            AzureFunctions.PostPurchaseProccess,
                            new FunctionPostPurchaseRequest { ProfileID = profileID, ItemID = itemID }
                        )
                        .Select(post => new Purchased(bought.Items, post.PurchasedCurrencies))
                    : BackendCall.FromResponse(new Purchased(bought.Items, null))
            );

    /// <summary>
    /// The caller has to work out containPack. NimboItemsModule does so by looking up the IDs among
    /// its cached packs.
    /// </summary>
    public BackendCall<FunctionGrantItemsResult> GrantItems(string profileID, string[] itemsIDs, bool containPack) =>
        BackendCall.ToFunction<FunctionGrantItemsResult>(
            AzureFunctions.GrantItemsToProfile,
            new GrantItemsToProfileRequest
            {
                ProfileID = profileID,
                ItemsIDs = itemsIDs,
                ContainPack = containPack,
            }
        );
}
