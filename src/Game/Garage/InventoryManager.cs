using Nimbo;

namespace ZarnStudios;

/// <summary>What the player owns, for the inventory's pages, and what his figure wears of it.</summary>
public sealed partial class InventoryManager : Component
{
    public static InventoryManager? Instance;

    /// <summary>The tab that the page asked for last.</summary>
    public string categoryStr = "";

    /// <summary>The things of that tab.</summary>
    public List<NimboInventoryItem> nimboInvetoryItemList = [];

    /// <summary>The whole inventory has been read.</summary>
    [Runtime]
    public bool onceInventoryAll;

    static NimboInventoryModule NimboInventory => NimboModule.Get<NimboInventoryModule>();

    protected override void OnCreated()
    {
        // The cameras belong to the scene, the manager outlives it.
        if (Instance)
            (Instance.characterCamera, Instance.categoryCameras) = (characterCamera, categoryCameras);
        PersistentManager.Claim(ref Instance, this);
    }

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.InventoryCatalogButtonClicked, LoadTab);
        Hear(Events.UILobby.InventoryShowButtonClicked, InventoryShowButtonClicked);
        HearCameras();
        HearWardrobe();
    }

    protected override void OnStart() => GetAllInventoryItem();

    public async void GetAllInventoryItem()
    {
        if (!PlayFabClientAPI.IsClientLoggedIn())
            return; // The garage can be looked at without an account.
        var all = await this.Ask<NimboGetInventoryResult>(NimboInventory.GetInventory);
        if (!all.IsSuccess)
        {
            Log.Warning("Inventory Error : " + all.Error?.Message);
            Events.Analytics.InventoryError.Call();
            if (await this.InsistQuietly<NimboGetInventoryResult>(NimboInventory.GetInventory) is null)
                return;
        }
        onceInventoryAll = true;
    }

    /// <summary>"char" and "ward" are tabs of the figure; every other one is a category of things.</summary>
    internal async void LoadTab(string category)
    {
        categoryStr = category;
        var found = await this.Ask<NimboGetInventoryResult>(done =>
        {
            if (category is "char" or "ward")
                NimboInventory.GetInventory(done);
            else
                NimboInventory.GetInventoryByCategory(category, done);
        });
        // A quick player has chosen the next tab by now.
        if (categoryStr != category)
            return;
        nimboInvetoryItemList = found.AllItems;
        Events.UILobby.InventoryCatalogLoadedDatas.Call(found, category);
    }

    /// <summary>The garage turns to that car.</summary>
    static void InventoryShowButtonClicked(string itemID)
    {
        var index = CarManager.Instance.Alive()?._carPropertiesList.FindIndex(car => car && car._carData.itemID == itemID) ?? -1;
        if (index >= 0)
            Events.UILobby.GarageCarSelected.Call(index);
    }

    internal static NimboInventoryItem? Find(string itemID) =>
        NimboInventory.GetInventoryFromCache(null).NimboInstances.Find(item => item.ItemID == itemID);
}
