namespace Nimbo;

/// <summary>What came out of a box.</summary>
public sealed class LootboxBundle
{
    public List<NimboInventoryItem> GrantedItems = [];
    public Dictionary<string, uint> Currencies = [];
}

/// <summary>The ids travel as packed JSON.</summary>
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
