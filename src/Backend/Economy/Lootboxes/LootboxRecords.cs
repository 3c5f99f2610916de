namespace Nimbo;

/// <summary>The contents of an opened lootbox.</summary>
public sealed class LootboxBundle
{
    public List<NimboInventoryItem> GrantedItems = [];
    public Dictionary<string, uint> Currencies = [];
}

/// <summary>Requests the player's lootboxes of the given kinds. Their catalog IDs are sent as compressed JSON.</summary>
public sealed class FunctionGetLootboxesRequest : FunctionBaseRequest
{
    public string LootBoxesIDsRaw = "";
}

public sealed class OpenLootBoxRequest : FunctionBaseRequest
{
    public string ItemID = "";
    public string ItemInstanceID = "";
}

public sealed class FunctionUnlockLootboxTimerResult
{
    public ItemInstance? UpdatedInstance;
}

public sealed class NimboGetLootboxesResult : NimboBaseResult
{
    public List<NimboLootboxInventoryItem> Lootboxes = [];
}

public sealed class NimboOpenLootboxResult : NimboBaseResult
{
    public List<NimboInventoryItem> GrantedItems = [];
    public Dictionary<string, uint> Currencies = [];
}

public sealed class NimboUnlockLootboxTimerResult : NimboBaseResult
{
    public NimboLootboxInventoryItem? UpdatedInstance;
}
