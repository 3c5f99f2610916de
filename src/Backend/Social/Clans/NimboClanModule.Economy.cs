/*
 * Runs the calls for the clan's level, items, money and tasks. FabClan builds each call with the
 * player's profile ID, and Report takes the caller's callback together with a function that copies
 * the answer into the public result. Methods with a clanID parameter work on that clan, while
 * transfers and tasks use Profile.ClanID and so depend on the membership that SetMembership stores
 * there. Init must have run first, as it sets FabClan, Profile and Items.
 */
namespace Nimbo;

/// <remarks>The clan's level, items, money, and tasks. None of these calls changes the player's membership.</remarks>
public sealed partial class NimboClanModule
{
    // ---- Levels ----

    public void AddExpirienceToClan(string clanID, int expToAdd, Action<NimboLevelDataResult>? result) =>
        FabClan
            .AddExpirience(Profile.ProfileID, clanID, expToAdd)
            .Report(result, (level, r) =>
                (r.LevelInfo, r.IsNewLevel, r.NewLevelReward) = (level, level.NewLevelReached, level.NewLevelReward)
            );

    /// <summary>
    /// Fills only LevelInfo. IsNewLevel and NewLevelReward keep their defaults, since they are
    /// copied just after experience has been added.
    /// </summary>
    public void GetClanLevelDetail(string clanID, Action<NimboLevelDataResult>? result) =>
        FabClan.GetLevelInfo(Profile.ProfileID, clanID).Report(result, (level, r) => r.LevelInfo = level);

    // ---- Items and money ----

    public void GetClanInventory(string clanID, Action<NimboGetInventoryResult>? result) =>
        FabClan
            .GetInventory(Profile.ProfileID, clanID)
            .Report(result, (answer, r) =>
                (r.TargetID, r.NimboInstances) = (clanID, [.. answer.Instances.Select(PlayfabUtils.ToNimboInventoryItem)])
            );

    /// <summary>
    /// Wraps the ID in an array of one, so a single item goes through the same pack check and
    /// answer handling as several.
    /// </summary>
    public void GrantItemToClan(string clanID, string itemID, Action<NimboGrantItemsResult>? result) =>
        GrantItemsToClan(clanID, [itemID], result);

    /// <summary>
    /// Whether the items come from a pack is worked out here from the IDs and sent along with them.
    /// </summary>
    public void GrantItemsToClan(string clanID, string[] itemsID, Action<NimboGrantItemsResult>? result) =>
        FabClan
            .GrantItems(Profile.ProfileID, clanID, itemsID, Items.IsItemsFromPack(itemsID))
            .Report(result, (answer, r) =>
            {
                r.TargetID = Profile.ProfileID;
                // A missing list becomes an empty one, so callers can loop over GrantedInstances
                // without a null check.
                r.GrantedInstances = [.. (answer.GrantedInstances ?? []).Select(PlayfabUtils.ToNimboInventoryItem)];
                r.GrantedCurrencies = answer.GrantedCurrencies;
            });

    /// <summary>
    /// TargetID is the clan ID that was asked for, not a value from the answer.
    /// </summary>
    public void GetClanCurrencies(string clanID, Action<NimboGetCurrenciesResult>? result) =>
        FabClan
            .GetCurrency(Profile.ProfileID, clanID)
            .Report(result, (answer, r) => (r.TargetID, r.Currencies) = (clanID, answer.Currencies));

    public void AddCurrencyToClan(string clanID, string code, int amount, Action<NimboUpdateCurrencyResult>? result) =>
        FabClan.AddCurrency(Profile.ProfileID, clanID, code, amount).Report(result, Read);

    public void SubtractCurrencyFromClan(string clanID, string code, int amount, Action<NimboUpdateCurrencyResult>? result) =>
        FabClan.SubtractCurrency(Profile.ProfileID, clanID, code, amount).Report(result, Read);

    /// <summary>
    /// The methods named Read are told apart by their parameter types, so Report picks the right
    /// one from the answer and result types of the call. Here TargetID does come from the answer.
    /// </summary>
    static void Read(FunctionChangeCurrencyResult answer, NimboUpdateCurrencyResult r)
    {
        r.TargetID = answer.TargetID;
        r.UpdatedCurrency = answer.UpdatedCurrency;
        r.BalanceChange = answer.BalanceChange;
    }

    /// <summary>
    /// Takes no clan ID: the item goes to the clan in Profile.ClanID at the moment of the call.
    /// </summary>
    public void TransferItemFromProfileToClan(string itemInstanceID, Action<NimboClanTransferItemResult>? result) =>
        FabClan.TransferItemFromProfileToClan(Profile.ProfileID, Profile.ClanID, itemInstanceID).Report(result, Read);

    public void TransferItemFromClanToProfile(string itemInstanceID, Action<NimboClanTransferItemResult>? result) =>
        FabClan.TransferItemFromClanToProfile(Profile.ProfileID, Profile.ClanID, itemInstanceID).Report(result, Read);

    /// <summary>
    /// Serves both directions of transfer and fills the same four fields either way.
    /// </summary>
    static void Read(FunctionClanTransferItemResult answer, NimboClanTransferItemResult r)
    {
        r.ProfileID = answer.ProfileID;
        r.ClanID = answer.ClanID;
        r.ItemInstanceID = answer.ItemInstanceID;
        r.TransferID = answer.TransferID;
    }

    // ---- Tasks ----

    public void GetTasksForClan(Action<NimboGetTasksForClanResult>? result) =>
        FabClan.GetTasksForClan(Profile.ProfileID, Profile.ClanID).Report(result, Read);

    /// <summary>
    /// The answer has the same type as that of GetTasksForClan, so the caller gets the tasks after
    /// the reset without a second call.
    /// </summary>
    public void ResetTasksForClan(Action<NimboGetTasksForClanResult>? result) =>
        FabClan.ResetTasksForClan(Profile.ProfileID, Profile.ClanID).Report(result, Read);

    /// <summary>
    /// ResetDate is the date of the coming reset, not of the last one.
    /// </summary>
    static void Read(FunctionClanTasksResult answer, NimboGetTasksForClanResult r)
    {
        r.Tasks = answer.Tasks;
        r.ResetDate = answer.NextResetDate;
    }

    public void AddTaskPoint(string taskID, Action<NimboModifyClanTaskPointsResult>? result) => AddTaskPoints(taskID, 1, result);

    /// <summary>
    /// ModifyMethod.ADD marks points as an increase and not as a new total: a call with 3 sends 3,
    /// whatever the task has reached so far.
    /// </summary>
    public void AddTaskPoints(string taskID, int points, Action<NimboModifyClanTaskPointsResult>? result) =>
        FabClan
            .ModifyTasksPoint(Profile.ProfileID, Profile.ClanID, taskID, points, ModifyMethod.ADD)
            .Report(result, (answer, r) =>
            {
                r.Task = answer.Task;
                r.ReceivedReward = answer.RewardResult;
                r.CompleteTask = answer.CompleteTask;
                r.CompleteTier = answer.CompleteTier;
            });
}
