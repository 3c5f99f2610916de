namespace Nimbo.UI;

/// <summary>A special offer with its contents and price. The window closes automatically when the offer ends.</summary>
public sealed class SpecialOfferWindow : SpecialOfferFrame
{
    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel Descrition = null!;

    [Authored]
    public RewardDrawer Contents = null!;

    [Authored]
    public Transform PriceRoot = null!;

    /// <summary>Template of the price buttons. It stays hidden.</summary>
    [Authored]
    public StorePurchaseButton PriceButton = null!;

    [Runtime]
    public List<SceneObject> CurrencyPool { get; private set; } = [];

    [Runtime]
    public IStore Store { get; private set; } = null!;

    [Runtime]
    RewardObject contents = new();

    protected override void OnCreated()
    {
        base.OnCreated();
        Store = NimboModule.Get<NimboStoreModule>();
    }

    protected override void OnEnabled() => CurrencyPanel.Instance.Alive()?.ComeForward(this, true);

    protected override void OnDisabled()
    {
        base.OnDisabled();
        CurrencyPanel.Instance.Alive()?.ComeForward(this, false);
    }

    public override void Load(NimboSpecialOffer offer)
    {
        base.Load(offer);
        DisplayName.Say(offer.DisplayName);
        Descrition.Say(offer.Description);
        var pack = NimboModule.Get<NimboItemsModule>().GetFromCache(offer.ItemID) as NimboItemPack;
        contents = new() { BundledItems = pack?.PackItemsIDs, BundledVirtualCurrencies = pack?.PackCurrecnies };
        Contents.DisplaySums(contents);
        foreach (var button in CurrencyPool)
            button.SetActive(false);
        var next = 0;
        foreach (var (code, value) in offer.Prices ?? [])
        {
            if (next == CurrencyPool.Count)
                CurrencyPool.Add(SceneObject.Instantiate(PriceButton.SceneObject, PriceRoot));
            CurrencyPool[next].SetActive(true);
            var button = CurrencyPool[next++].GetComponent<StorePurchaseButton>()!;
            button.Display(code, (int)value, PurchaseRequest);
            button.SetPurchaseActivity(true);
            if (offer.HasDiscount(code))
                button.DrawDicount(offer.GetDiscount(code));
        }
    }

    public void CloseWindow() => SceneObject.SetActive(false);

    public void PurchaseRequest(string code, int value)
    {
        if (Offer is not { } offer)
            return;
        if (code == "RM")
            Store.PurchaseStoreItemWithRealMoney(offer.ItemID, offer.StoreID, answer =>
                OnPurchased(offer, answer, answer.PurchasedInstances, answer.PurchasedCurrencies)
            );
        else
            Store.PurchaseStoreItem(offer.ItemID, offer.StoreID, code, value, answer =>
                OnPurchased(offer, answer, answer.PurchasedInstances, answer.PurchasedCurrencies)
            );
    }

    void OnPurchased(NimboSpecialOffer offer, NimboBaseResult answer, List<NimboInventoryItem> things, Dictionary<string, uint>? money)
    {
        if (answer.ShowError())
        {
            CloseIfGone(offer, isUncertain: answer.Error!.IsUnanswered);
            return;
        }
        RewardReveal.Open(
            this,
            new RewardObject { BundledItems = [.. things.Select(static thing => thing.ItemID)], BundledVirtualCurrencies = money }
        );
        // The player may already have opened another offer.
        if (ReferenceEquals(offer, Offer))
            CloseWindow();
    }

    /// <summary>Closes the window after a failed purchase if the offer is no longer available.</summary>
    /// <param name="isUncertain">
    /// Whether the response was lost. An offer that is gone before its time has then been bought, so the player sees what was in it.
    /// </param>
    void CloseIfGone(NimboSpecialOffer offer, bool isUncertain) =>
        Store.GetSpecialOffers(answer =>
        {
            if (!IsActiveAndEnabled || !ReferenceEquals(offer, Offer))
                return;
            if (!answer.IsSuccess)
            {
                PageReloader.Retry(this, answer.Error!, () => CloseIfGone(offer, isUncertain));
                return;
            }
            if (answer.Offers.Exists(one => one.OfferInstanceID == offer.OfferInstanceID))
                return;
            if (isUncertain)
                RewardReveal.Open(this, contents);
            CloseWindow();
        });

    internal static new void Build(RectTransform root)
    {
        const float width = 900f;
        const float height = 760f;
        var page = Kit.Page(root, "OFFER", width, height);
        var light = Kit.Icon(page.Content, Glows.Light, 460f, Palette.Gold with { A = 0.35f }).At(0.5f, 1f, 0f, 60f).Named("Light");
        light.CatchesPointer = false;
        var icon = Kit.Icon(page.Content, Icons.Gift, 170f, Palette.Gold).At(0.5f, 1f, 0f, -10f).Named("Icon");
        var name = Line("Name", Sizes.Heading, Palette.Text, 190f, 48f, isBold: true);
        var description = Line("Description", Sizes.Body, Palette.Muted, 240f, 40f);
        var tiles = Kit.Row(page.Content, "Contents", 14f).Sized(width - 40f, 148f).At(0.5f, 1f, 0f, -298f);
        tiles.FillsAcross = false;
        tiles.Alignment = TextAlignment.Middle;
        var left = Line("Time left", Sizes.Body, Palette.Gold, 458f, 40f, isBold: true);
        left.HasEvenDigits = true;
        left.SceneObject.AddComponent<CountdownLabel>();
        var prices = Kit.Row(page.Content, "Prices", 12f).Sized(440f, 92f).At(0.5f, 0f, 0f, 36f);
        var price = StorePurchaseButton.Add(prices).Growing().Hidden();
        var window = root.SceneObject.AddComponent<SpecialOfferWindow>(w =>
        {
            w.Icon = icon;
            w.Label = left;
            w.DisplayName = name;
            w.Descrition = description;
            w.PriceRoot = prices.Transform;
            w.PriceButton = price;
            w.Contents = tiles.SceneObject.AddComponent<RewardDrawer>(d => d.BundleRoot = tiles.Transform);
        });
        page.Back.Calls(window, nameof(CloseWindow));

        TextLabel Line(string called, float size, Color color, float top, float lineHeight, bool isBold = false)
        {
            var label = Kit.Text(page.Content, "", size, called, isBold, color, TextAlignment.Middle)
                .Sized(width - 80f, lineHeight)
                .At(0.5f, 1f, 0f, -top);
            label.Wraps = false;
            label.MinFontSize = 18f;
            return label;
        }
    }
}
