namespace Nimbo;

/// <inheritdoc cref="IBattlePass"/>
public sealed partial class NimboBattlePassModule : NimboModule, IBattlePass
{
    FabBattlePass FabBattlePass = null!;
    IProfile Profile = null!;
    INimboInAppPurchase InAppPurchase = null!;

    /// <summary>The season (instance ID) that was last seen for each pass, by pass ID.</summary>
    readonly Dictionary<string, string> seasons = [];

    public Signal<GrantRewardResult> OnRewardRecived { get; } = new();
    public Signal<(string BattlePassID, int Experience)> OnExpirienceAdded { get; } = new();
    public Signal<BattlePassTicket> OnTicketPurchased { get; } = new();

    protected override void Init()
    {
        FabBattlePass = FabExecuter.Get<FabBattlePass>();
        Profile = Get<NimboProfileModule>();
        InAppPurchase = Get<NimboInAppPurchaseModule>();
    }

    protected override void OnLogout() => seasons.Clear();

    public void GetBattlePassStates(Action<NimboGetPlayerBattlePassStatesResult>? result) => GetProfileStatesFromRequest(new(), result);

    public void GetBattlePassState(string battlePassID, Action<NimboGetPlayerBattlePassStatesResult>? result) =>
        GetProfileStatesFromRequest(new() { SpecificID = battlePassID }, result);

    public void GetProfileStatesFromRequest(
        NimboBattlePassProfileStateRequest request,
        Action<NimboGetPlayerBattlePassStatesResult>? result
    ) =>
        FabBattlePass
            .GetProfileBattlePassStates(Profile.ProfileID, request.SpecificID)
            .Report(result, (answer, r) =>
            {
                r.States = answer.ProfileStates;
                foreach (var state in answer.ProfileStates ?? [])
                    RefreshForSeason(state);
            });

    public void GetBattlePassFullInformation(string battlePassID, Action<NimboGetBattlePassFullInformationResult>? result) =>
        FabBattlePass
            .GetBattlePassFullInformation(Profile.ProfileID, battlePassID)
            .Report(result, (answer, r) =>
            {
                r.ProfileState = answer.ProfileState;
                r.Instance = answer.Instance;
                if (answer.ProfileState is { } state)
                    RefreshForSeason(state);
            });

    /// <summary>
    /// Refreshes money and items when a new season begins, because the end of the previous one pays out rewards automatically.
    /// </summary>
    void RefreshForSeason(BattlePassUserInfo state)
    {
        if (seasons.GetValueOrDefault(state.BattlePassID) == state.InstanceID)
            return;
        seasons[state.BattlePassID] = state.InstanceID;
        Get<NimboCurrencyModule>().Refresh();
        Get<NimboInventoryModule>().Refresh();
    }

    // ---- Experience and rewards ----

    public void AddExpirienceToInstance(string battlePassID, int exp, Action<NimboAddExpirienceToInstanceResult>? result) =>
        FabBattlePass
            .AddExpirienceToInstance(Profile.ProfileID, exp, battlePassID)
            .Report(result, (answer, r) =>
            {
                (r.BattlePassID, r.NewExp) = answer.ExpTable?.FirstOrDefault() is { Key: { } id, Value: var now } ? (id, now) : ("", 0);
                OnExpirienceAdded.Raise((r.BattlePassID, r.NewExp));
            });

    public void AddExpirienceToAllActiveInstances(int exp, Action<NimboAddExpirienceToAllInstancesResult>? result) =>
        FabBattlePass
            .AddExpirienceToInstance(Profile.ProfileID, exp, "")
            .Report(result, (answer, r) =>
            {
                r.NewExpTable = answer.ExpTable ?? [];
                foreach (var (id, now) in r.NewExpTable)
                    OnExpirienceAdded.Raise((id, now));
            });

    public void GrantAwardToProfile(string battlePassID, int level, bool isPremium, Action<NimboGrantAwardToPlayerResult>? result) =>
        FabBattlePass
            .GetRewardFromInstance(Profile.ProfileID, battlePassID, level, isPremium)
            .Report(result, (answer, r) =>
            {
                GrantedRewards.Apply(answer.RewardResult, OnRewardRecived.Raise);
                r.BattlePassID = answer.InstanceID;
                r.RecivedReward = answer.RewardResult;
                r.IsPremium = answer.IsPremium;
            });

    public void ResetBattlePassStateForProfile(string battlePassID, Action<NimboResetBattlePassStateResult>? result) =>
        FabBattlePass.ResetInstanceForProfile(Profile.ProfileID, battlePassID).Report(result, (_, r) => r.BattlePassID = battlePassID);

    // ---- Tasks ----

    public void GetBattlePassTasksForProfile(string battlePassID, Action<NimboGetTasksForProfileResult>? result) =>
        FabBattlePass
            .GetBattlePassTasks(Profile.ProfileID, battlePassID)
            .Report(result, (answer, r) => (r.Tasks, r.ResetDate) = (answer.Tasks, answer.NextResetDate));

    public void AddBattlePassTaskPoints(
        string battlePassID,
        string taskID,
        int points,
        Action<NimboModifyProfileTaskPointsResult>? result
    ) =>
        FabBattlePass
            .AddBattlePassTaskPoints(Profile.ProfileID, battlePassID, taskID, points)
            .Report(result, (answer, r) =>
            {
                GrantedRewards.Apply(answer.RewardResult);
                r.Read(answer);
            });

    public void PickupBattlePassTaskReward(string battlePassID, string taskID, Action<NimboModifyProfileTaskPointsResult>? result) =>
        FabBattlePass
            .PickupBattlePassTaskReward(Profile.ProfileID, battlePassID, taskID)
            .Report(result, (answer, r) =>
            {
                GrantedRewards.Apply(answer.RewardResult);
                r.Task = answer.Task;
                r.ReceivedReward = answer.RewardResult;
            });
}
