namespace Nimbo.UI;

/// <summary>List of everything that crafting or an upgrade needs.</summary>
public sealed class ItemDependencyDrawer : Component
{
    const int Rows = 8;

    [Authored]
    public ItemDependencyScroller Scroller = null!;

    [Runtime]
    public CraftPrefabs CraftPrefabs { get; private set; } = null!;

    protected override void OnCreated() => CraftPrefabs = NimboScriptable.Get<CraftPrefabs>();

    public void Draw(CraftStateContainer state) => Scroller.Spawn(CraftPrefabs.DependencySlot, state.GetDependencyList());

    /// <summary>Adds the list, which fills the rest of the column.</summary>
    internal static ItemDependencyDrawer Add(Component column)
    {
        var list = Kit.List(column, "Needs", 10f).Sized(0f, 120f).Growing();
        return list.SceneObject.AddComponent<ItemDependencyDrawer>(d => d.Scroller = list.Rows<ItemDependencyScroller>(Rows));
    }
}
