namespace Nimbo.UI;

/// <summary>A tile that shows one reward. The reward's ID determines how it's drawn.</summary>
public class SimpleIcon : Component
{
    /// <summary>ID fragments of visible car parts.</summary>
    static readonly string[] Parts = ["fr_bm", "rr_wn", "rr_bm", "hd", "skt", "rim", "dcl"];

    /// <summary>ID fragments of clothes.</summary>
    static readonly string[] Clothes = ["dress", "pant", "shoe", "glass", "ear", "mask", "sock"];

    [Authored]
    public Image currencyIcon = null!;

    [Authored]
    public Image dressIcon = null!;

    [Authored]
    public Image carIcon = null!;

    [Authored]
    public Image partIcon = null!;

    [Authored]
    public Image zarnIcon = null!;

    [Authored]
    public TextLabel valueText = null!;

    [Runtime]
    public ItemsIcons ItemsIcons { get; private set; } = null!;

    [Runtime]
    public CurrencyIcons CurrencyIcons { get; private set; } = null!;

    [Runtime]
    public bool IsInited { get; private set; }

    [Runtime]
    public List<NimboLootbox> allLootboxes = [];

    /// <summary>ID of the item drawn last. For a box with a single kind of item, this is the item in the box.</summary>
    [Runtime]
    public string curID = "";

    /// <summary>Quantity of the item drawn last.</summary>
    [Runtime]
    public string curCount = "";

    protected override void OnCreated() => Init();

    public void Init()
    {
        if (IsInited)
            return;
        ItemsIcons = NimboScriptable.Get<ItemsIcons>();
        CurrencyIcons = NimboScriptable.Get<CurrencyIcons>();
        IsInited = true;
    }

    /// <summary>Draws an item. A box with a single kind of item shows its content instead.</summary>
    public void DrawItem(string id, INimboItems items)
    {
        Init();
        allLootboxes = items.AllLootboxes;
        (curID, curCount) = allLootboxes.Find(box => box.ItemID == id)?.SingleItem() ?? (id, "1");
        Log.Detail("Draw Item : " + curID);
        Show(PictureOf(curID) ?? currencyIcon, ItemsIcons.GetSprite(curID), curID);
    }

    public void DrawCurrency(string id, INimboItems? items = null)
    {
        Init();
        var picture = PictureOf(id);
        Show(picture ?? currencyIcon, picture ? ItemsIcons.GetSprite(id) : CurrencyIcons.GetSprite(id), picture ? id : "");
    }

    public void DrawValue(Phrase text)
    {
        valueText.SceneObject.SetActive(true);
        valueText.Say(text);
    }

    public void HideValue() => valueText.SceneObject.SetActive(false);

    public void HideIcon() => currencyIcon.SceneObject.SetActive(false);

    public static bool IsUpgrade(string id) => Array.Exists(UpgradePart.All, part => id.Contains(part.Prefix));

    public static bool IsPart(string id) => Array.Exists(Parts, id.Contains);

    public static bool IsClothing(string id) => Array.Exists(Clothes, id.Contains);

    /// <summary>Returns the image for this kind of item, or null for money and unknown IDs.</summary>
    Image? PictureOf(string id)
    {
        if (IsUpgrade(id))
            return zarnIcon;
        if (IsPart(id))
            return partIcon;
        if (IsClothing(id))
            return dressIcon;
        if (id.Contains("car"))
            return carIcon;
        return null;
    }

    void Show(Image picture, Sprite? sprite, string thing)
    {
        foreach (var one in (Image[])[currencyIcon, dressIcon, carIcon, partIcon, zarnIcon])
            one.SceneObject.SetActive(ReferenceEquals(one, picture));
        picture.ShowItem(thing, sprite);
    }

    internal static void Build(RectTransform root)
    {
        var tile = Kit.Fill(root, "Tile", Palette.Sunk with { A = 0.6f }, Sizes.Radius).Filling();
        tile.CatchesPointer = false;
        root.Sized(148f, 148f);
        AddTo(root, 84f, 10f, 4f).valueText.Sized(140f).InTwoLines(21f, 44f);
    }

    /// <summary>Adds the component to the root itself, with the picture at the top and the text at the bottom.</summary>
    internal static SimpleIcon AddTo(RectTransform root, float size, float top, float bottom = 10f)
    {
        var pictures = AddPictures(root, size, top);
        var value = AddValue(root, bottom);
        return root.SceneObject.AddComponent<SimpleIcon>(i => i.TakeParts(pictures, value));
    }

    private protected static Image[] AddPictures(RectTransform root, float size, float top)
    {
        return
        [
            .. ((string[])["Money", "Clothes", "Car", "Part", "Upgrade"]).Select(name =>
                Kit.Icon(root, Icons.Gift, size, Color.White).Sized(PictureWidth(name)).At(0.5f, 1f, 0f, -top).Named(name).Hidden()
            ),
        ];

        // Photos of cars are twice as wide as they are high.
        float PictureWidth(string name) => name == "Car" ? MathF.Min(size * 2f, root.Size.X - 4f) : size;
    }

    private protected static TextLabel AddValue(RectTransform root, float bottom)
    {
        var value = Kit.Text(root, "", Sizes.Caption, "Value", isBold: true, alignment: TextAlignment.Middle)
            .Sized(root.Size.X - 12f, 30f)
            .At(0.5f, 0f, 0f, bottom);
        value.Wraps = false;
        value.MinFontSize = 14f;
        return value;
    }

    private protected void TakeParts(Image[] pictures, TextLabel value)
    {
        currencyIcon = pictures[0];
        dressIcon = pictures[1];
        carIcon = pictures[2];
        partIcon = pictures[3];
        zarnIcon = pictures[4];
        valueText = value;
    }
}
