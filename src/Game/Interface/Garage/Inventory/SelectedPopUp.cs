using System.Numerics;

namespace ZarnStudios;

/// <summary>A pop-up on a car's card, with a button that shows the car.</summary>
public sealed class SelectedPopUp : Component
{
    const float Width = 210f;
    const float Height = 80f;

    [Authored]
    public Button showButton = null!;

    [Runtime]
    public InventoryItemPrefab? inventoryItemPrefab;

    protected override void OnEnabled() => Hear(showButton.OnClick, () =>
        {
            if (inventoryItemPrefab)
                Events.UILobby.InventoryShowButtonClicked.Call(inventoryItemPrefab!.itemID);
        });

    /// <summary>Places the pop-up in the corner of the card. Next to the card, it would seem to belong to the neighboring one.</summary>
    public void Show(InventoryItemPrefab card)
    {
        if (inventoryItemPrefab)
            inventoryItemPrefab!.selectedGO.SetActive(false);
        inventoryItemPrefab = card;
        card.selectedGO.SetActive(true);
        SceneObject.SetActive(true);
        var rect = card.RectOf();
        Transform.Position = rect.TransformPoint(new(rect.LocalMax - new Vector2(Width, Height) / 2f, 0f));
        Game.Current.Interface.Focused = showButton;
    }

    public void Hide()
    {
        if (inventoryItemPrefab)
            inventoryItemPrefab!.selectedGO.SetActive(false);
        inventoryItemPrefab = null;
        SceneObject.SetActive(false);
    }

    public static SelectedPopUp Add(Component page)
    {
        var panel = Kit.Panel(page, "Car's pop-up").Sized(Width, Height);
        panel.RectOf().Pivot = new(0.5f, 0.5f);
        var show = Kit.Button(panel, "VIEW", ButtonStyle.Accent, Icons.Search).FillingAll(8f);
        panel.SceneObject.AddComponent<FadeIn>();
        return panel.SceneObject.AddComponent<SelectedPopUp>(p => p.showButton = show);
    }
}
