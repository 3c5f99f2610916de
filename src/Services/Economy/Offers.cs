using Nimbo;

namespace ZarnServices;

/// <summary>
/// Special offers: for everybody while their event runs, or for one player from the moment they get it. Each can be bought once.
/// </summary>
sealed class Offers(PlayerCall call, Stores stores)
{
    const string GivenName = "offers";
    const string TakenName = "offers.taken";

    public static bool IsOfferStore(string id) => id is StoresContainer.GLOBAL_OFFER_STORE_ID or StoresContainer.PROFILE_OFFER_STORE_ID;

    public List<NimboSpecialOffer> Running
    {
        get
        {
            var taken = call.State<OfferContainer>(TakenName);
            return [.. All.Where(offer => !taken.OfferPurchased(offer.OfferInstanceID))];
        }
    }

    IEnumerable<NimboSpecialOffer> All => ForEverybody().Concat(ForPlayer());

    public NimboSpecialOffer Find(string store, string item)
    {
        if (Running.Find(IsWanted) is { } offer)
            return offer;
        throw All.Any(IsWanted)
            ? new Refusal($"The player has bought the offer \"{item}\" already.", ErrorCode.ALREADY_PURCHASED)
            : new Refusal("That offer has ended.", ErrorCode.STORE_ITEM_NOT_AVAILABLE);

        bool IsWanted(NimboSpecialOffer offer) => offer.StoreID == store && offer.ItemID == item;
    }

    public NimboSpecialOffer Give(string item)
    {
        var slot = SlotsOf(StoresContainer.PROFILE_OFFER_STORE_ID).Find(one => one.ItemID == item)
            ?? throw new Refusal($"There is no offer \"{item}\".", ErrorCode.STORE_ITEM_NOT_FOUND);
        var given = call.State<ProfileOffers>(GivenName);
        given.RemoveOutDated(call.Now);
        if (given.GetOfferByItemID(item) is not null)
            throw new Refusal("You already have that offer.", ErrorCode.OFFER_ALREADY_GRANTRED);
        var info = new ProfileOfferInfo
        {
            OfferInstanceID = $"{item}_{Database.ToMilliseconds(call.Now)}",
            StoreID = StoresContainer.PROFILE_OFFER_STORE_ID,
            ItemID = item,
            EndDate = slot.Settings.HasDuration ? call.Now.AddSeconds(slot.Settings.OfferDuration) : null,
        };
        given.AddOffer(info);
        call.SaveState(GivenName, given);
        return Show(info.StoreID, slot, info.OfferInstanceID, info.EndDate);
    }

    public void CountPurchase(string store, string item)
    {
        var taken = call.State<OfferContainer>(TakenName);
        taken.AddOffer(Find(store, item).OfferInstanceID);
        call.SaveState(TakenName, taken);
    }

    IEnumerable<NimboSpecialOffer> ForEverybody() =>
        from run in EventRuns.Running(call)
        from offer in run.Tasks<TaskStartSpecialOfferEvent>(TaskEventType.START_STORE_GLOBAL_SPECIAL_OFFER)
        from slot in SlotsOf(StoresContainer.GLOBAL_OFFER_STORE_ID)
        where slot.ItemID == offer.ItemID
        select Show(StoresContainer.GLOBAL_OFFER_STORE_ID, slot, run.Event.InstanceID, run.Event.EndDate);

    IEnumerable<NimboSpecialOffer> ForPlayer() =>
        from info in call.State<ProfileOffers>(GivenName).Offers ?? []
        from slot in SlotsOf(info.StoreID)
        where slot.ItemID == info.ItemID && info.IsActive(call.Now)
        select Show(info.StoreID, slot, info.OfferInstanceID, info.EndDate);

    List<StoreSlot> SlotsOf(string store) =>
        call.Content.Stores.Find(one => one.Title.ID == store)?.Slots.FindAll(slot => slot.Settings.Enable) ?? [];

    NimboSpecialOffer Show(string store, StoreSlot slot, string instance, DateTime? end) =>
        stores.Fill(
            new NimboSpecialOffer
            {
                OfferInstanceID = instance,
                HasTimeLimit = end is not null,
                Duration = slot.Settings.OfferDuration,
                OfferEndDate = end,
            },
            store,
            slot
        );
}
