namespace Nimbo;

/// <summary>Creates the requests about the items that players own.</summary>
public sealed partial class FabInventory : FabExecuter
{
    public BackendCall<FunctionGetInventoryResult> GetInventory(string profileID) =>
        BackendCall.ToFunction<FunctionGetInventoryResult>(
            AzureFunctions.GetProfileInventory,
            new FunctionBaseRequest { ProfileID = profileID }
        );

    public BackendCall<FunctionGetInventoryItemResult> GetItemByInventoryID(string profileID, string instanceID) =>
        BackendCall.ToFunction<FunctionGetInventoryItemResult>(
            AzureFunctions.GetItemByInventoryID,
            new FunctionKeyRequest { ProfileID = profileID, Key = instanceID }
        );

    public BackendCall<FunctionEquipResult> SetItemEquipState(string profileID, string instanceID, bool equipped) =>
        BackendCall.ToFunction<FunctionEquipResult>(
            AzureFunctions.SetItemEquipState,
            new FunctionEquipStateRequest
            {
                ProfileID = profileID,
                InventoryItemID = instanceID,
                State = equipped,
            }
        );

    public BackendCall<FunctionRevokeInventoryItemsResult> RemokeInventoryItemsFromProfile(string profileID, string[] instanceIDs) =>
        BackendCall.ToFunction<FunctionRevokeInventoryItemsResult>(
            AzureFunctions.RemoveInventoryItemsFromProfile,
            new FunctionRevokeItemsRequest { ProfileID = profileID, InstanceIDs = instanceIDs }
        );

    public BackendCall<FunctionModifyUsesResult> ConsumeItem(string profileID, string instanceID, int count) =>
        BackendCall.ToFunction<FunctionModifyUsesResult>(
            AzureFunctions.ConsumeItemUses,
            new FunctionModifyUsesRequest
            {
                ProfileID = profileID,
                ItemInstanceID = instanceID,
                ModifyCount = count,
            }
        );

    public BackendCall<FunctionModifyUsesResult> ModifyItemUsesCount(string profileID, string instanceID, int count) =>
        BackendCall.ToFunction<FunctionModifyUsesResult>(
            AzureFunctions.ModifyItemUses,
            new FunctionModifyUsesRequest
            {
                ProfileID = profileID,
                ItemInstanceID = instanceID,
                ModifyCount = count,
            }
        );

    public BackendCall<FunctionUpdateItemDataResult> UpdateItemDataByKey(string profileID, string instanceID, string key, string value) =>
        BackendCall.ToFunction<FunctionUpdateItemDataResult>(
            AzureFunctions.UpdateInvertoryItemDataByKey,
            new FunctionUpdateItemDataRequest
            {
                ProfileID = profileID,
                InventoryItemID = instanceID,
                DataKey = key,
                DataValue = value,
            }
        );
}
