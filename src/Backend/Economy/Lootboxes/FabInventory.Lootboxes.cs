namespace Nimbo;

public sealed partial class FabInventory
{
    public BackendCall<FunctionGetInventoryResult> GetLootboxes(string profileID, IEnumerable<string> lootboxIDs) =>
        BackendCall.ToFunction<FunctionGetInventoryResult>(AzureFunctions.GetProfileLootboxes, Request(profileID, lootboxIDs));

    public BackendCall<FunctionBadgeResult> GetLootboxesBadge(string profileID, IEnumerable<string> lootboxIDs) =>
        BackendCall.ToFunction<FunctionBadgeResult>(AzureFunctions.GetLootboxesBadge, Request(profileID, lootboxIDs));

    public BackendCall<FunctionGrantItemsResult> OpenLootbox(string profileID, string itemID, string instanceID) =>
        BackendCall.ToFunction<FunctionGrantItemsResult>(
            AzureFunctions.UnlockContainer,
            new OpenLootBoxRequest
            {
                ProfileID = profileID,
                ItemID = itemID,
                ItemInstanceID = instanceID,
            }
        );

    public BackendCall<FunctionUnlockLootboxTimerResult> UnlockLootboxTimer(string profileID, string instanceID) =>
        BackendCall.ToFunction<FunctionUnlockLootboxTimerResult>(
            AzureFunctions.UnlockLootboxTimerContainer,
            new FunctionKeyRequest { ProfileID = profileID, Key = instanceID }
        );

    static FunctionGetLootboxesRequest Request(string profileID, IEnumerable<string> lootboxIDs) =>
        new() { ProfileID = profileID, LootBoxesIDsRaw = JsonPlugin.ToJsonCompress(lootboxIDs.ToList()) };
}
