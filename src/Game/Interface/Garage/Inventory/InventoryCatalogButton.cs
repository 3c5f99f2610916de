namespace ZarnStudios;

/// <summary>A tab of the inventory.</summary>
public sealed class InventoryCatalogButton : Component
{
    public const float Height = 104f;

    public string inventoryCatalogStr = "";

    [Authored]
    public SceneObject selectedGO = null!;

    protected override void OnEnabled() => Hear(GetComponent<Button>()!.OnClick, Choose);

    public void Choose() => Events.UILobby.InventoryCatalogButtonClicked.Call(inventoryCatalogStr);

    internal static InventoryCatalogButton Add(Component row, InventoryTab tab, float width)
    {
        var ground = Kit.Fill(row, tab.Name, Palette.Raised with { A = 0.35f }, Sizes.Radius).Sized(width, Height);
        Kit.Icon(ground, tab.Icon, 42f).At(0.5f, 1f, 0f, -16f);
        var name = Kit.Text(ground, tab.Name, 19f, isBold: true, alignment: TextAlignment.Middle)
            .Sized(width - 12f, 28f)
            .At(0.5f, 0f, 0f, 12f);
        name.Wraps = false;
        name.MinFontSize = 12f;
        var edge = Kit.Fill(ground, "Selected", Palette.Accent, Sizes.Radius + 2f).FillingAll(-2f);
        edge.OutlineWidth = 4f;
        edge.CatchesPointer = false;
        return Kit.Clickable(ground)
            .SceneObject.AddComponent<InventoryCatalogButton>(b =>
                (b.inventoryCatalogStr, b.selectedGO) = (tab.Id, edge.Hidden().SceneObject)
            );
    }
}
