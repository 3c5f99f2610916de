namespace Nimbo;

public sealed class OfferContainer
{
    public List<string>? OfferIDs;

    public void AddOffer(string? id)
    {
        if (!string.IsNullOrEmpty(id))
            (OfferIDs ??= []).Add(id);
    }

    public bool OfferPurchased(string id) => OfferIDs?.Contains(id) == true;
}

/// <summary>An offer given to one player.</summary>
public sealed class ProfileOfferInfo
{
    public string OfferInstanceID = "";
    public string StoreID = "";
    public string ItemID = "";
    public DateTime? EndDate;

    public bool IsActive(DateTime serverDate) => EndDate is not { } end || end > serverDate;
}

public sealed class ProfileOffers
{
    public List<ProfileOfferInfo>? Offers;

    public ProfileOfferInfo? GetOfferByItemID(string itemID) => Offers?.Find(offer => offer.ItemID == itemID);

    public bool OfferExist(string offerInstanceID) => Find(offerInstanceID) is not null;

    public bool IsActive(string offerInstanceID, DateTime serverTime) => Find(offerInstanceID)?.IsActive(serverTime) == true;

    public void AddOffer(ProfileOfferInfo offer) => (Offers ??= []).Add(offer);

    public void RemoveOutDated(DateTime serverTime) => Offers = Offers?.FindAll(offer => IsActive(offer.OfferInstanceID, serverTime));

    public void RemoveOffer(string itemID) => Offers = Offers?.FindAll(offer => offer.ItemID != itemID);

    ProfileOfferInfo? Find(string offerInstanceID) => Offers?.Find(offer => offer.OfferInstanceID == offerInstanceID);
}
