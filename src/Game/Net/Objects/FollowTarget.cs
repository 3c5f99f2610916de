namespace ZarnStudios;

/// <summary>Synchronizes the accessories and paint of a shared car.</summary>
public sealed partial class FollowTarget : NetworkComponent
{
    /// <summary>Catalog IDs of the items on the car, at most one of each kind.</summary>
    [Synced(Hook = nameof(PutOn))]
    public string[]? items
    {
        get;
        private set => Set(ref field, value, bit: 1);
    }

    protected override void OnEnabled() => Hear(Events.UILobby.CustomizeItemButtonClicked, Note);

    /// <summary>On the server, records an item that has been put on this car.</summary>
    void Note(string itemID, string carItemID, Guid matchID, uint netID)
    {
        if (netID == 0 || !IsServer || netID != Identity.NetId)
            return;
        items = [.. (items ?? []).Where(worn => KindOf(worn) != KindOf(itemID)), itemID];
    }

    /// <summary>Returns the kind of an item, such as "hd" for "hd_0_car16".</summary>
    static string KindOf(string itemID) => string.Join('_', itemID.Split('_').SkipLast(2));

    /// <summary>Puts new items on this machine's copy of the car.</summary>
    void PutOn(string[]? old, string[]? now)
    {
        if (IsServer || GetComponent<CarProperties>() is not { } car)
            return;
        foreach (var item in (now ?? []).Except(old ?? []))
            Events.UILobby.CustomizeItemButtonClicked.Call(item, car._carData.itemID, Identity.MatchId, Identity.NetId);
    }
}
