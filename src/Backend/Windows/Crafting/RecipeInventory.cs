using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>The player's recipes. The player drags one onto the bench or presses it.</summary>
public sealed class RecipeInventory : Component
{
    [Authored]
    public BaseScroller ItemsScroller = null!;

    [Authored]
    public CraftDropArea DropArea = null!;

    [Authored]
    public SceneObject Empty = null!;

    /// <summary>Objects that stay hidden until the player has a recipe.</summary>
    [Authored]
    public SceneObject[] ForRecipes = [];

    [Runtime]
    public List<NimboInventoryItem> CurrentItems { get; private set; } = [];

    [Runtime]
    public INimboInventory NimboInventory { get; private set; } = null!;

    [Runtime]
    public CraftPrefabs CraftPrefabs { get; private set; } = null!;

    protected override void OnCreated()
    {
        NimboInventory = NimboModule.Get<NimboInventoryModule>();
        CraftPrefabs = NimboScriptable.Get<CraftPrefabs>();
        ItemsScroller.OnSpawn += OnItemSpawn;
    }

    protected override void OnDestroyed() => ItemsScroller.OnSpawn -= OnItemSpawn;

    public void Load()
    {
        // The cached inventory is up to date: the window calls this again whenever an item has been added or removed.
        CurrentItems = NimboInventory.GetInventoryFromCache(null).RecipeItems;
        Empty.SetActive(CurrentItems.Count == 0);
        foreach (var one in ForRecipes)
            one.SetActive(CurrentItems.Count > 0);
        ItemsScroller.SpawnItems(CraftPrefabs.RecipeSlot, CurrentItems.Count);
    }

    void OnItemSpawn(SceneObject row, int index)
    {
        // A slot that is being dragged has left its row, and stays as it is.
        if (row.GetComponentInChildren<DraggableInventorySlot>(includeInactive: true) is not { } slot)
            return;
        slot.Init(CurrentItems[index], _ => DropArea.OnDropItem(slot.SceneObject));
        slot.Name = CurrentItems[index].ItemID;
        slot.DisplayName!.Say(
            (NimboModule.Get<NimboItemsModule>().GetFromCache(slot.Item.GetRecipeData()?.ItemIdToGraft ?? "") ?? slot.Item).NameWithFigure()
        );
    }

    public DraggableInventorySlot? SlotOf(string? instanceID) =>
        CurrentItems.FindIndex(item => item.InstanceID == instanceID) is >= 0 and var at
            ? ItemsScroller.AllItems[at].GetComponentInChildren<DraggableInventorySlot>()
            : null;
}
