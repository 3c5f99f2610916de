namespace Nimbo.UI;

/// <summary>The workshop. It shows what the recipe on the bench makes and needs, and has a button that crafts the item.</summary>
public sealed partial class CraftingWindow : Component
{
    [Authored]
    public RecipeInventory Recipes = null!;

    [Authored]
    public CraftDropArea DropArea = null!;

    [Authored]
    public Transform RootDrop = null!;

    [Authored]
    public SceneObject DragAndDropNotification = null!;

    [Authored]
    public RecipeDependencyDrawer DependencyDrawer = null!;

    [Authored]
    public Button CraftButton = null!;

    [Runtime]
    public ICrafting Crafting { get; private set; } = null!;

    [Runtime]
    public DraggableInventorySlot? DroppedSlot { get; private set; }

    /// <summary>True while a craft request is running. A second one would charge the player again.</summary>
    [Runtime]
    bool isCrafting;

    /// <summary>
    /// True when the player's items or money have changed since the lists were filled. Several changes in a frame cause one reload.
    /// </summary>
    [Runtime]
    bool isOutdated;

    protected override void OnCreated()
    {
        Crafting = NimboModule.Get<NimboCraftingModule>();
        DropArea.OnDropSlot += OnDropInventoryItem;
        DependencyDrawer.OnGetDependency += OnGetRecipeDependency;
    }

    protected override void OnDestroyed()
    {
        DropArea.OnDropSlot -= OnDropInventoryItem;
        DependencyDrawer.OnGetDependency -= OnGetRecipeDependency;
    }

    protected override void OnEnabled()
    {
        isCrafting = false;
        isOutdated = true;
        CurrencyPanel.Instance.Alive()?.ComeForward(this, true);
        UnloadRecipe();
        var inventory = NimboModule.Get<NimboInventoryModule>();
        Hear(inventory.OnItemAdded, _ => isOutdated = true);
        Hear(inventory.OnItemRemoved, _ => isOutdated = true);
        Hear(NimboModule.Get<NimboCurrencyModule>().OnCurrencyUpdated, _ => isOutdated = true);
    }

    protected override void OnLateFrame()
    {
        if (!isOutdated || isCrafting)
            return;
        isOutdated = false;
        var onBench = DroppedSlot.Alive()?.Item.InstanceID;
        ClearBench();
        Recipes.Load();
        if (Recipes.SlotOf(onBench) is { } slot)
            OnDropInventoryItem(slot); // Keep the recipe on the bench.
    }

    protected override void OnDisabled()
    {
        ClearBench();
        CurrencyPanel.Instance.Alive()?.ComeForward(this, false);
    }

    public void Close() => SceneObject.SetActive(false);

    public void OpenStore() => StoreWindow.Open("workshop_recipes");

    // ---- The bench ----

    public void OnDropInventoryItem(DraggableInventorySlot slot)
    {
        var isSame = ReferenceEquals(slot, DroppedSlot);
        ClearBench();
        if (isSame)
            return; // Pressing the recipe that is already on the bench only returns it to the list.
        DroppedSlot = slot;
        slot.SetParent(RootDrop);
        slot.At(0.5f, 0.5f);
        slot.OnStartDrag += OnCancelCraft;
        LoadRecipe(slot.Item);
    }

    public void LoadRecipe(NimboInventoryItem item)
    {
        DependencyDrawer.SceneObject.SetActive(true);
        DragAndDropNotification.SetActive(false);
        CraftButton.Interactable = false;
        DependencyDrawer.Load(item.ItemID, fromCache: false);
    }

    public void UnloadRecipe()
    {
        DragAndDropNotification.SetActive(true);
        DependencyDrawer.SceneObject.SetActive(false);
        CraftButton.Interactable = false;
        DroppedSlot = null;
    }

    /// <summary>Clears the bench when the player drags the recipe away.</summary>
    public void OnCancelCraft()
    {
        if (DroppedSlot)
            DroppedSlot!.OnStartDrag -= OnCancelCraft;
        UnloadRecipe();
    }

    void ClearBench()
    {
        if (DroppedSlot.Alive() is not { } slot)
            return;
        slot.OnStartDrag -= OnCancelCraft;
        slot.ReturnToInitialPosition();
        UnloadRecipe();
    }

    public void OnGetRecipeDependency(CraftStateContainer state) =>
        CraftButton.Interactable =
            !isCrafting
            && state.ReadyToGraft
            && !NimboModule.Get<NimboInventoryModule>().OwnsLastingItem(DroppedSlot.Alive()?.Item.GetRecipeData()?.ItemIdToGraft);

    // ---- Crafting ----

    public void CraftItem()
    {
        if (isCrafting || DroppedSlot.Alive() is not { } slot)
            return;
        isCrafting = true;
        CraftButton.Interactable = false;
        Crafting.CraftItemFromRecipe(slot.Item.InstanceID, answer =>
        {
            isCrafting = false;
            isOutdated = true;
            answer.ShowError();
            if (answer.CraftedItemInstance is { } made)
                NimboModule.Get<NimboInventoryModule>().AddRequest(made);
            if (answer.CraftedItemInstance is { } crafted)
                RewardReveal.Open(this, new RewardObject { BundledItems = [crafted.ItemID] });
        });
    }
}
