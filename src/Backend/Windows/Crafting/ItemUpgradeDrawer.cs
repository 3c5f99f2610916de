namespace Nimbo.UI;

/// <summary>Next level of an item: what it improves, and what the upgrade needs.</summary>
public sealed class ItemUpgradeDrawer : Component
{
    [Authored]
    public SceneObject DependencyContainer = null!;

    [Authored]
    public TextLabel UpgradeTitle = null!;

    [Authored]
    public TextLabel UpgradeData = null!;

    [Authored]
    public ItemDependencyDrawer DependencyDrawer = null!;
    public Color CustomDataTitleColor = Palette.Muted;
    public Color CustomDataValueColor = Palette.Text;

    public event Action<CraftStateContainer>? OnGetDependency;

    [Runtime]
    public ICrafting Crafting { get; private set; } = null!;

    /// <summary>Number of the latest request. Responses to older ones are ignored.</summary>
    [Runtime]
    int latestRequest;

    protected override void OnCreated() => Crafting = NimboModule.Get<NimboCraftingModule>();

    protected override void OnDisabled() => latestRequest++;

    public void Load(NimboInventoryItem item, bool fromCache)
    {
        var thisRequest = ++latestRequest;
        DependencyContainer.SetActive(false);
        UpgradeTitle.Say(ItemTXTHandler.GetUpgradeTitle(item.UpgradeIndex + 1, item.IsMaxUpgrade()));
        UpgradeData.Text = TextUtils.GetNextUpgradeCustomDataAsReadableText(item, CustomDataTitleColor, CustomDataValueColor);
        if (fromCache)
            Crafting.GetItemNextUpgradeStateFromCache(item.InstanceID, Show);
        else
            Crafting.GetItemNextUpgradeState(item.InstanceID, Show);

        void Show(NimboGetNextUpgradeStateResult answer)
        {
            if (thisRequest != latestRequest)
                return;
            if (answer.ShowError())
                return;
            if (answer.IsMax || answer.DependencyState is not { } state)
                return;
            DependencyContainer.SetActive(!state.IsFreeToCraft);
            DependencyDrawer.Draw(state);
            OnGetDependency?.Invoke(state);
        }
    }

    /// <summary>Adds the drawer, which fills the parent.</summary>
    internal static ItemUpgradeDrawer Add(Component parent)
    {
        var column = Kit.Column(parent, "Upgrade", 14f).Filling();
        var title = Kit.Text(column, "", Sizes.Body, "Title", isBold: true);
        var data = Kit.Text(column, "", Sizes.Body, "What it brings").Sized(0f, 44f);
        title.Wraps = false;
        var needs = Kit.Column(column, "Takes", 10f).Growing();
        Kit.Caption(needs, "Needs");
        return column.SceneObject.AddComponent<ItemUpgradeDrawer>(d =>
        {
            d.DependencyContainer = needs.SceneObject;
            d.UpgradeTitle = title;
            d.UpgradeData = data;
            d.DependencyDrawer = ItemDependencyDrawer.Add(needs);
        });
    }
}
