namespace Nimbo;

/// <remarks>Calls for a clan's level, items, money, and tasks.</remarks>
public sealed partial class FabClan
{
    public BackendCall<FunctionAddExpirienceResult> AddExpirience(string profileID, string clanID, int expToAdd) =>
        BackendCall.ToFunction<FunctionAddExpirienceResult>(
            AzureFunctions.AddExperienceToClan,
            new FunctionAddClanExpRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                ExpToAdd = expToAdd,
            }
        );

    public BackendCall<LevelInfo> GetLevelInfo(string profileID, string clanID) =>
        ToClan<LevelInfo>(AzureFunctions.GetClanExperience, profileID, clanID);

    // ---- Items and money ----

    public BackendCall<FunctionGetInventoryResult> GetInventory(string profileID, string clanID) =>
        BackendCall.ToFunction<FunctionGetInventoryResult>(
            AzureFunctions.GetClanInventory,
            new FunctionIDRequest { ProfileID = profileID, ID = clanID }
        );

    public BackendCall<FunctionGrantItemsResult> GrantItems(string profileID, string clanID, string[] itemsIDs, bool containPack) =>
        BackendCall.ToFunction<FunctionGrantItemsResult>(
            AzureFunctions.GrantItemsToClan,
            new GrantItemsToClanRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                ItemsIDs = itemsIDs,
                ContainPack = containPack,
            }
        );

    public BackendCall<FunctionCurrenciesResult> GetCurrency(string profileID, string clanID) =>
        BackendCall.ToFunction<FunctionCurrenciesResult>(
            AzureFunctions.GetClanVirtualCurrency,
            new FunctionIDRequest { ProfileID = profileID, ID = clanID }
        );

    public BackendCall<FunctionChangeCurrencyResult> AddCurrency(string profileID, string clanID, string code, int amount) =>
        ChangeCurrency(AzureFunctions.AddClanVirtualCurrency, profileID, clanID, code, amount);

    public BackendCall<FunctionChangeCurrencyResult> SubtractCurrency(string profileID, string clanID, string code, int amount) =>
        ChangeCurrency(AzureFunctions.SubtractClanVirtualCurrency, profileID, clanID, code, amount);

    public BackendCall<FunctionClanTransferItemResult> TransferItemFromProfileToClan(
        string profileID,
        string clanID,
        string itemInstanceID
    ) => Transfer(AzureFunctions.TransferItemFromProfileToClan, profileID, clanID, itemInstanceID);

    public BackendCall<FunctionClanTransferItemResult> TransferItemFromClanToProfile(
        string profileID,
        string clanID,
        string itemInstanceID
    ) => Transfer(AzureFunctions.TransferItemFromClanToProfile, profileID, clanID, itemInstanceID);

    // ---- Tasks ----

    public BackendCall<FunctionClanTasksResult> GetTasksForClan(string profileID, string clanID) =>
        BackendCall.ToFunction<FunctionClanTasksResult>(
            AzureFunctions.GetTasksForClan,
            new FunctionClanTasksRequest { ProfileID = profileID, ClanID = clanID }
        );

    public BackendCall<FunctionModifyTaskResult<NimboClanTask>> ModifyTasksPoint(
        string profileID,
        string clanID,
        string taskID,
        int points,
        ModifyMethod method
    ) =>
        BackendCall.ToFunction<FunctionModifyTaskResult<NimboClanTask>>(
            AzureFunctions.AddClanTaskPoints,
            new FunctionModifyClanTasksPointsRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                TaskID = taskID,
                Points = points,
                Method = method,
            }
        );

    public BackendCall<FunctionClanTasksResult> ResetTasksForClan(string profileID, string clanID) =>
        BackendCall.ToFunction<FunctionClanTasksResult>(
            AzureFunctions.ResetClanTasks,
            new FunctionClanTasksRequest { ProfileID = profileID, ClanID = clanID }
        );

    static BackendCall<FunctionChangeCurrencyResult> ChangeCurrency(
        string function,
        string profileID,
        string clanID,
        string code,
        int amount
    ) =>
        BackendCall.ToFunction<FunctionChangeCurrencyResult>(
            function,
            new FunctionChangeClanCurrencyRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                Code = code,
                Amount = amount,
            }
        );

    static BackendCall<FunctionClanTransferItemResult> Transfer(string function, string profileID, string clanID, string itemInstanceID) =>
        BackendCall.ToFunction<FunctionClanTransferItemResult>(
            function,
            new FunctionClanTransferItemRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                ItemInstanceID = itemInstanceID,
            }
        );
}
