namespace Nimbo.UI;

/// <summary>A row with all offers that stand for the player.</summary>
public sealed class SpecialOfferFrameLoader : Component
{
    [Authored]
    public Transform Root = null!;

    [Runtime]
    public IStore Store { get; private set; } = null!;

    [Runtime]
    public StorePrefabs Prefabs { get; private set; } = null!;

    /// <summary>By place.</summary>
    [Runtime]
    public Dictionary<int, SpecialOfferFrame> FramePool { get; } = [];

    /// <summary>By <see cref="StoreUtils.GetStoreItemID"/>.</summary>
    [Runtime]
    public Dictionary<string, SpecialOfferFrame> UIPool { get; } = [];

    /// <summary>For which the offers were loaded.</summary>
    [Runtime]
    DateTime day;

    protected override void OnCreated() => (Store, Prefabs) = (NimboModule.Get<NimboStoreModule>(), NimboScriptable.Get<StorePrefabs>());

    protected override void OnEnabled()
    {
        Hear(Store.OnItemPurchased, bought => HideFrameByID(StoreUtils.GetStoreItemID(bought.StoreID, bought.ItemID)));
        Hear(Store.OnItemPurchasedWithRM, bought => HideFrameByID(StoreUtils.GetStoreItemID(bought.StoreID, bought.ItemID)));
        HideAllFrames();
        LoadAllFrames();
    }

    public void HideAllFrames()
    {
        foreach (var frame in FramePool.Values)
            frame.SceneObject.SetActive(false);
    }

    /// <summary>Midnight brings other offers.</summary>
    protected override void OnFrame()
    {
        if (day != Game.Current.Clock.LocalNow.Date)
            LoadAllFrames();
    }

    public void LoadAllFrames()
    {
        day = Game.Current.Clock.LocalNow.Date;
        Store.GetSpecialOffers(answer =>
        {
            if (!answer.IsSuccess)
                LoadTrouble.Retry(this, answer.Error!, LoadAllFrames);
            else if (IsActiveAndEnabled)
                DrawOffers(answer.Offers);
        });
    }

    public void DrawOffers(List<NimboSpecialOffer> offers)
    {
        HideAllFrames();
        for (var i = 0; i < offers.Count; i++)
        {
            var frame = GetFrameAt(i);
            frame.SceneObject.SetActive(true);
            frame.Load(offers[i]);
            UIPool[StoreUtils.GetStoreItemID(offers[i].StoreID, offers[i].ItemID)] = frame;
        }
    }

    public SpecialOfferFrame GetFrameAt(int index)
    {
        if (!FramePool.TryGetValue(index, out var frame))
            FramePool[index] = frame = SceneObject.Instantiate(Prefabs.SpecialOfferFrame, Root).GetComponent<SpecialOfferFrame>()!;
        return frame;
    }

    /// <summary>Only while the card still shows that offer.</summary>
    public void HideFrameByID(string key)
    {
        if (
            UIPool.TryGetValue(key, out var frame)
            && frame.Offer is { } offer
            && StoreUtils.GetStoreItemID(offer.StoreID, offer.ItemID) == key
        )
            frame.SceneObject.SetActive(false);
    }
}
