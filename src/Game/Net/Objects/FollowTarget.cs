namespace ZarnStudios;

/// <summary>What hangs on a shared car and how it is painted: whoever sees the car sees the same.</summary>
public sealed partial class FollowTarget : NetworkComponent
{
    /// <summary>The catalogue's ids of what it wears, one of a kind.</summary>
    [Synced(Hook = nameof(PutOn))]
    public string[]? items
    {
        get;
        private set => Set(ref field, value, bit: 1);
    }

    protected override void OnEnabled() => Hear(Events.UILobby.CustomizeItemButtonClicked, Note);

    /// <summary>The server's garage has put something on a car.</summary>
    void Note(string itemID, string carItemID, Guid matchID, uint netID)
    {
        if (netID == 0 || !IsServer || netID != Identity.NetId)
            return;
        items = [.. (items ?? []).Where(worn => KindOf(worn) != KindOf(itemID)), itemID];
    }

    /// <summary>"hd" of "hd_0_car16".</summary>
    static string KindOf(string itemID) => string.Join('_', itemID.Split('_').SkipLast(2));

    /// <summary>This device's garage does the same.</summary>
    void PutOn(string[]? old, string[]? now)
    {
        if (IsServer || GetComponent<CarProperties>() is not { } car)
            return;
        foreach (var item in (now ?? []).Except(old ?? []))
            Events.UILobby.CustomizeItemButtonClicked.Call(item, car._carData.itemID, Identity.MatchId, Identity.NetId);
    }
}
