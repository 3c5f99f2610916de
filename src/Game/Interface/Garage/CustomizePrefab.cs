using Nimbo;

namespace ZarnStudios;

/// <summary>A paint or part that can be tried on the car.</summary>
public sealed class CustomizePrefab : Component
{
    public const float Width = 350f;
    const float PaintHeight = 96f;
    const float PartHeight = 150f;
    const float IconSize = 60f;

    [Authored]
    public Image picture = null!;

    [Authored]
    public Image shade = null!;

    [Authored]
    public Image drop = null!;

    [Authored]
    public TextLabel nameText = null!;

    [Authored]
    public PriceTag priceTag = null!;

    [Authored]
    public SceneObject selectedImage = null!;

    [Authored]
    public SceneObject ownedImage = null!;

    [Runtime]
    public NimboItem Item { get; private set; } = null!;

    [Runtime]
    public bool _owned;

    protected override void OnEnabled() => Hear(GetComponent<Button>()!.OnClick, () => CustomizePanel.Instance.Alive()?.Choose(this));

    public void Show(NimboItem item, bool isOwned)
    {
        Item = item;
        Name = item.ItemID;
        nameText.Say(item.DisplayName);
        var isPaint = CarLook.Of(item.Category)?.Part is null;
        drop.SceneObject.SetActive(isPaint);
        picture.SceneObject.SetActive(!isPaint);
        shade.SceneObject.SetActive(!isPaint);
        this.Sized(Width, isPaint ? PaintHeight : PartHeight);
        // The card of a paint has its text beside the color drop. The card of a part has it in one line below the picture.
        if (!isPaint)
        {
            nameText.Sized(Width - 160f).At(0f, 0f, 16f, 10f);
            foreach (var tag in (SceneObject[])[priceTag.SceneObject, ownedImage])
            {
                ((RectTransform)tag.Transform).At(1f, 0f, -14f, 12f);
                tag.GetComponent<HorizontalLayout>()!.Alignment = TextAlignment.Right;
            }
        }
        if (isPaint)
        {
            drop.Color = HexColorConverter.HexToColorUsingEngine(item.Description);
            drop.LowerColor = (drop.Color * 0.45f) with { A = 1f };
        }
        else
            ItemPhotos.Show(item.ItemID, picture);
        SetLocked(isOwned);
    }

    public void SetSelected(bool isSelected) => selectedImage.SetActive(isSelected);

    public void SetLocked(bool owned)
    {
        _owned = owned;
        ownedImage.SetActive(owned);
        priceTag.SceneObject.SetActive(!owned);
        if (!owned && Item.Prices is { Count: > 0 } prices)
            priceTag.Show(new() { CurrencyID = prices.Last().Key, CurrencyValue = (int)prices.Last().Value });
    }

    public static CustomizePrefab Add(Component list)
    {
        const float textX = 96f;
        var card = Kit.Glass(list, "Part").Sized(Width, PartHeight);
        card.CornerRadius = Sizes.Radius;
        var picture = Kit.Fill(card, "Picture", Color.Clear, Sizes.Radius).Filling(2f, 2f, 2f, 2f);
        picture.CatchesPointer = false;
        picture.IsCropped = true;
        var shade = Kit.Fill(card, "Shade", Palette.BackLow with { A = 0f }, Sizes.Radius);
        shade.LowerColor = Palette.BackLow with { A = 0.9f };
        shade.CatchesPointer = false;
        (shade.RectOf().AnchorMin, shade.RectOf().AnchorMax, shade.RectOf().SizeDelta) = (new(0f, 0f), new(1f, 0.5f), default);
        var drop = Kit.Fill(card, "Paint", Color.White, IconSize).Sized(IconSize, IconSize).At(0f, 0.5f, 18f);
        var shine = Kit.Fill(drop, "Shine", Color.White with { A = 0.55f }, 12f).Sized(22f, 11f).At(0f, 1f, 13f, -9f);
        drop.CatchesPointer = false;
        shine.CatchesPointer = false;
        drop.ShadowSize = 10f;
        var name = Kit.Text(card, "", 24f, "Name", isBold: true).Sized(Width - textX - 12f, 34f).At(0f, 1f, textX, -12f);
        name.Wraps = false;
        name.MinFontSize = 15f;
        var price = PriceTag.Add(card, 23f).At(0f, 0f, textX, 14f);
        var owned = Kit.OwnedTag(card, 20f).Sized(200f, 30f).At(0f, 0f, textX, 14f);
        var edge = Kit.Fill(card, "Selected", Palette.Accent, Sizes.Radius + 2f).FillingAll(-2f);
        edge.OutlineWidth = 4f;
        edge.CatchesPointer = false;
        return Kit.Clickable(card)
            .SceneObject.AddComponent<CustomizePrefab>(c =>
            {
                c.picture = picture;
                c.shade = shade;
                c.drop = drop;
                c.nameText = name;
                c.priceTag = price;
                c.selectedImage = edge.Hidden().SceneObject;
                c.ownedImage = owned.SceneObject;
            });
    }
}
