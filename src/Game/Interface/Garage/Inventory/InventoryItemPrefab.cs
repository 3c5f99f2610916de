using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>The card of a car, a set of rims or an item for the character that the player owns, with its picture.</summary>
public sealed class InventoryItemPrefab : InventorySlot
{
    [Authored]
    public TextLabel nameText = null!;

    [Authored]
    public TextLabel pointText = null!;

    [Authored]
    public Image photo = null!;

    [Authored]
    public SceneObject selectedGO = null!;
    public ClassBadge? classBadge;

    public string itemID => Item.ItemID;

    public override void Init(NimboInventoryItem item, Action<NimboInventoryItem>? click)
    {
        base.Init(item, click);
        Name = item.ItemID;
        if (item.Category == CarManager.CarsCategory)
            nameText.Text = item.DisplayName;
        else
            nameText.Say(item.DisplayName);
        Icon.SceneObject.SetActive(false);
        var own = CarManager.Instance.Alive()?._carPropertiesList.Find(one => one && one._carData.InstanceID == item.InstanceID);
        if (HexColorConverter.IsColor(item.Description))
            photo.Color = HexColorConverter.HexToColorUsingEngine(item.Description);
        else if (!ItemPhotos.Show(item.ItemID, photo, own?.Looks))
            Icon.SceneObject.SetActive(Icon.Sprite);
        if (item.GetCustomData<Nimbo.CarData>() is { cls.Length: > 0 } car)
        {
            if (classBadge)
                classBadge.Show(car.cls);
            pointText.Text = $"PP {(own?._carData.ppBase ?? car.ppBase).Localized()}"; // Includes the car's upgrades.
        }
        // Rims fit one car only.
        else if (item.Category == CarLook.Rims.Category)
            pointText.Text = NimboModule.Get<NimboItemsModule>().GetFromCache(item.ItemID.Split('_')[^1])?.DisplayName ?? "";
    }

    /// <summary>The icon is visible only for items without a picture.</summary>
    protected override void DrawIcon() => Icon.Sprite = AvatarUtils.GetSprite(Item);

    public static InventoryItemPrefab Add(Component grid, bool isCar)
    {
        var card = Kit.Fill(grid, "Thing", Palette.Raised, Sizes.Radius);
        card.LowerColor = Palette.Sunk;
        card.ShadowSize = 14f;
        var picture = Kit.Fill(card, "Picture", Color.Clear, Sizes.Radius).Filling(6f, isCar ? 0f : 44f, 6f, 6f);
        picture.CatchesPointer = false;
        picture.KeepsAspect = true;
        if (isCar)
            ShopCarButtonPrefab.ShadeTop(card);
        var icon = Kit.Icon(card, Icons.Person, 96f).At(0.5f, 0.5f, 0f, 20f).Named("Icon");
        var name = Kit.Text(card, "", isCar ? 27f : 21f, "Name", isBold: true, alignment: isCar ? TextAlignment.Left : TextAlignment.Middle)
            .Filling(16f, 8f, 16f, 0f);
        name.RectOf().AnchorMax = new(1f, 0f);
        name.RectOf().OffsetMax = new(-16f, 44f);
        var points = Kit.Text(card, "", isCar ? 21f : 17f, "Points", isBold: isCar, color: isCar ? Palette.Text : Palette.Muted)
            .Sized(200f, 34f)
            .At(0f, 1f, isCar ? 82f : 14f, isCar ? -14f : -6f);
        foreach (var label in (TextLabel[])[name, points])
        {
            label.Wraps = false;
            label.MinFontSize = 13f;
        }
        var badge = isCar ? ClassBadge.Add(card).At(0f, 1f, 14f, -14f) : null;
        var plate = Kit.Fill(card, "Counter", Palette.Raised, 16f).Sized(54f, 32f).At(1f, 1f, -10f, -10f);
        var count = Kit.Text(plate, "", 20f, "Count", isBold: true, color: Palette.BackLow, alignment: TextAlignment.Middle).Filling();
        var edge = Kit.Fill(card, "Selected", Palette.Accent, Sizes.Radius + 3f).FillingAll(-3f);
        edge.OutlineWidth = 5f;
        edge.CatchesPointer = false;
        return Kit.Clickable(card)
            .SceneObject.AddComponent<InventoryItemPrefab>(c =>
            {
                c.Icon = icon;
                c.CounterBack = plate;
                c.Counter = count;
                c.nameText = name;
                c.pointText = points;
                c.photo = picture;
                c.classBadge = badge;
                c.selectedGO = edge.Hidden().SceneObject;
            });
    }
}
