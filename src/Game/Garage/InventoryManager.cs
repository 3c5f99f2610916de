using Nimbo;

namespace ZarnStudios;

/// <summary>Loads the player's items for the inventory pages, and dresses the player's character.</summary>
public sealed partial class InventoryManager : Component
{
    public static InventoryManager? Instance;

    /// <summary>The tab that the page requested last.</summary>
    public string categoryStr = "";

    /// <summary>Items of the tab that the page requested last.</summary>
    public List<NimboInventoryItem> nimboInvetoryItemList = [];

    /// <summary>Whether the whole inventory has been loaded.</summary>
    [Runtime]
    public bool onceInventoryAll;

    static NimboInventoryModule NimboInventory => NimboModule.Get<NimboInventoryModule>();

    protected override void OnCreated()
    {
        // The cameras belong to the scene, but the manager outlives it.
        if (Instance)
        {
            Instance.characterCamera = characterCamera;
            Instance.categoryCameras = categoryCameras;
        }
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
            return; // The garage can be opened without an account.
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

    /// <summary>Loads a tab. "char" and "ward" load the whole inventory; any other tab loads the item category of that name.</summary>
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
        // The player may have chosen another tab by now.
        if (categoryStr != category)
            return;
        nimboInvetoryItemList = found.AllItems;
        Events.UILobby.InventoryCatalogLoadedDatas.Call(found, category);
    }

    /// <summary>Selects the car in the garage.</summary>
    static void InventoryShowButtonClicked(string itemID)
    {
        var index = CarManager.Instance.Alive()?._carPropertiesList.FindIndex(car => car && car._carData.itemID == itemID) ?? -1;
        if (index >= 0)
            Events.UILobby.GarageCarSelected.Call(index);
    }

    internal static NimboInventoryItem? Find(string itemID) =>
        NimboInventory.GetInventoryFromCache(null).NimboInstances.Find(item => item.ItemID == itemID);
}
