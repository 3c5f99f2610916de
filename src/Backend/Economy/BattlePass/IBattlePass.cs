namespace Nimbo;

/// <summary>Battle passes: series of levels with rewards, which the backend runs for a limited time.</summary>
public interface IBattlePass
{
    Signal<GrantRewardResult> OnRewardRecived { get; }

    /// <summary>Raised with the pass ID and its total experience.</summary>
    Signal<(string BattlePassID, int Experience)> OnExpirienceAdded { get; }
    Signal<BattlePassTicket> OnTicketPurchased { get; }

    void GetBattlePassStates(Action<NimboGetPlayerBattlePassStatesResult>? result);
    void GetBattlePassState(string battlePassID, Action<NimboGetPlayerBattlePassStatesResult>? result);
    void GetBattlePassFullInformation(string battlePassID, Action<NimboGetBattlePassFullInformationResult>? result);
    void AddExpirienceToInstance(string battlePassID, int exp, Action<NimboAddExpirienceToInstanceResult>? result);
    void AddExpirienceToAllActiveInstances(int exp, Action<NimboAddExpirienceToAllInstancesResult>? result);
    void GrantAwardToProfile(string battlePassID, int level, bool isPremium, Action<NimboGrantAwardToPlayerResult>? result);
    void ResetBattlePassStateForProfile(string battlePassID, Action<NimboResetBattlePassStateResult>? result);
    void GrantTicket(string battlePassID, string ticketID, Action<NimboGrantTicketResult>? result);
    void PurchaseTicket(string battlePassID, string ticketID, Action<NimboPurchaseTicketResult>? result);
    void PurchaseTicketWithRealMoney(string battlePassID, string ticketID, Action<NimboPurchaseTicketWithRMResult>? result);
    void AddBattlePassTaskPoints(string battlePassID, string taskID, int points, Action<NimboModifyProfileTaskPointsResult>? result);
    void GetBattlePassTasksForProfile(string battlePassID, Action<NimboGetTasksForProfileResult>? result);
    void PickupBattlePassTaskReward(string battlePassID, string taskID, Action<NimboModifyProfileTaskPointsResult>? result);
}
