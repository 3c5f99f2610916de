namespace Nimbo;

/// <summary>
/// Creates the requests about battle passes. All except the purchase of a ticket include the player's time zone, which tells the backend
/// when the player's day ends.
/// </summary>
public sealed class FabBattlePass : FabExecuter
{
    public const string Catalog = "NimboBattlePass";

    public BackendCall<FunctionBattlePassStatesResult> GetProfileBattlePassStates(string profileID, string battlePassID) =>
        BackendCall.ToFunction<FunctionBattlePassStatesResult>(AzureFunctions.GetPlayerBattlePassStates, Pass(profileID, battlePassID));

    public BackendCall<FunctionBattlePassFullInfoResult> GetBattlePassFullInformation(string profileID, string battlePassID) =>
        BackendCall.ToFunction<FunctionBattlePassFullInfoResult>(
            AzureFunctions.GetBattlePassFullInformation,
            Pass(profileID, battlePassID)
        );

    public BackendCall<FunctionEmptyResult> GetPremiumAccess(string profileID, string battlePassID) =>
        BackendCall.ToFunction<FunctionEmptyResult>(AzureFunctions.GrantPremiumAccessToBattlePass, Pass(profileID, battlePassID));

    public BackendCall<FunctionEmptyResult> ResetInstanceForProfile(string profileID, string battlePassID) =>
        BackendCall.ToFunction<FunctionEmptyResult>(AzureFunctions.ResetPlayerStateForBattlePass, Pass(profileID, battlePassID));

    public BackendCall<FunctionAddPassAddExpResult> AddExpirienceToInstance(string profileID, int exp, string battlePassID) =>
        BackendCall.ToFunction<FunctionAddPassAddExpResult>(
            AzureFunctions.AddBattlePassExpirience,
            new FunctionAddPassExpRequest
            {
                ProfileID = profileID,
                BattlePassID = battlePassID,
                ExpToAdd = exp,
                TimeZone = DateUtils.GetZoneOffset(),
            }
        );

    public BackendCall<FunctionBattlePassGrantRewardResult> GetRewardFromInstance(
        string profileID,
        string battlePassID,
        int level,
        bool isPremium
    ) =>
        BackendCall.ToFunction<FunctionBattlePassGrantRewardResult>(
            AzureFunctions.GetRewardFromBattlePassInstance,
            new FunctionGetPassRewardRequest
            {
                ProfileID = profileID,
                BattlePassID = battlePassID,
                LevelIndex = level,
                IsPremium = isPremium,
                TimeZone = DateUtils.GetZoneOffset(),
            }
        );

    // ---- Tickets ----

    public BackendCall<BattlePassInstance> PrePurchaseValidation(string profileID, string battlePassID, string ticketID) =>
        BackendCall.ToFunction<BattlePassInstance>(AzureFunctions.PreTicketPurchaseProccess, Ticket(profileID, battlePassID, ticketID));

    public BackendCall<FunctionPostPurchaseTicketResult> PostPurchaseValidation(string profileID, string battlePassID, string ticketID) =>
        BackendCall.ToFunction<FunctionPostPurchaseTicketResult>(
            AzureFunctions.PostTicketPurchaseProccess,
            Ticket(profileID, battlePassID, ticketID)
        );

    public BackendCall<FunctionGrantTicketResult> GrantTicket(string profileID, string battlePassID, string ticketID) =>
        BackendCall.ToFunction<FunctionGrantTicketResult>(AzureFunctions.GrantTicket, Ticket(profileID, battlePassID, ticketID));

    public BackendCall<PurchaseItemResult> PurchaseTicket(string ticketCatalogID, string currencyCode, int currencyValue) =>
        BackendCall.ToClient<PurchaseItemRequest, PurchaseItemResult>(
            PlayFabClientAPI.PurchaseItem,
            new()
            {
                ItemId = ticketCatalogID,
                VirtualCurrency = currencyCode,
                Price = currencyValue,
                CatalogVersion = Catalog,
            }
        );

    // ---- Tasks ----

    public BackendCall<FunctionProfileTasksResult> GetBattlePassTasks(string profileID, string battlePassID) =>
        BackendCall.ToFunction<FunctionProfileTasksResult>(
            AzureFunctions.GetBattlePassTasks,
            new FunctionBattlePassTasksRequest
            {
                ProfileID = profileID,
                BattlePassID = battlePassID,
                TimeZone = DateUtils.GetZoneOffset(),
            }
        );

    public BackendCall<FunctionModifyTaskResult<NimboProfileTask>> AddBattlePassTaskPoints(
        string profileID,
        string battlePassID,
        string taskID,
        int points
    ) =>
        BackendCall.ToFunction<FunctionModifyTaskResult<NimboProfileTask>>(
            AzureFunctions.AddBattlePassTasksPoints,
            new FunctionBattlePassAddTaskPointsRequest
            {
                ProfileID = profileID,
                BattlePassID = battlePassID,
                TaskID = taskID,
                Points = points,
                TimeZone = DateUtils.GetZoneOffset(),
            }
        );

    public BackendCall<FunctionModifyTaskResult<NimboProfileTask>> PickupBattlePassTaskReward(
        string profileID,
        string battlePassID,
        string taskID
    ) =>
        BackendCall.ToFunction<FunctionModifyTaskResult<NimboProfileTask>>(
            AzureFunctions.PickupBattlePassTaskReward,
            new FunctionBattlePassTasksRequest
            {
                ProfileID = profileID,
                BattlePassID = battlePassID,
                TaskID = taskID,
                TimeZone = DateUtils.GetZoneOffset(),
            }
        );

    static FunctionBattlePassRequest Pass(string profileID, string battlePassID) =>
        new()
        {
            ProfileID = profileID,
            BattlePassID = battlePassID,
            TimeZone = DateUtils.GetZoneOffset(),
        };

    static FunctionTicketRequest Ticket(string profileID, string battlePassID, string ticketID) =>
        new()
        {
            ProfileID = profileID,
            BattlePassID = battlePassID,
            TicketID = ticketID,
            TimeZone = DateUtils.GetZoneOffset(),
        };
}
