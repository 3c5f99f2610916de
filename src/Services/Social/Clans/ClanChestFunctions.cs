using Nimbo;

namespace ZarnServices;

/// <summary>
/// A clan's chest, experience, and tasks. Members can move items if their role allows it; only the owner can make other changes.
/// </summary>
[CloudFunctions, RunsSimulatedPlayers]
static class ClanChestFunctions
{
    const int MaxAtOnce = 100;

    /// <summary>
    /// Maximum number of items of one kind that members on other machines can put into the chest. Each member who looks into it gets the
    /// entire list.
    /// </summary>
    const int MaxOfKind = 100;

    public static LevelInfo GetClanExperience(PlayerCall call, FunctionClanRequest body) =>
        ClanLevels.Of(call, new Clans(call).Get(body.ClanID));

    [InternalOnly]
    public static FunctionAddExpirienceResult AddExperienceToClan(PlayerCall call, FunctionAddClanExpRequest body) =>
        ClanLevels.Add(call, Owned(call, body.ClanID), body.ExpToAdd);

    // ---- Things ----

    [Polled]
    public static FunctionGetInventoryResult GetClanInventory(PlayerCall call, FunctionIDRequest body) =>
        new() { Instances = new ItemsInTransit(call).Of(new Clans(call).OwnMembership(body.ID).Clan) };

    [InternalOnly]
    public static FunctionGrantItemsResult GrantItemsToClan(PlayerCall call, GrantItemsToClanRequest body)
    {
        var clan = Owned(call, body.ClanID);
        if (body.ItemsIDs.Length > MaxAtOnce)
            throw new Refusal("That's too much at once.", ErrorCode.INVALID_INPUT);
        var granted = new ClanChest(call, clan.Id).Grant(new() { BundledItems = [.. body.ItemsIDs] });
        return new()
        {
            TargetID = clan.Id,
            GrantedInstances = granted.GrantedInstances,
            GrantedCurrencies = granted.GrantedCurrencies,
        };
    }

    public static FunctionClanTransferItemResult TransferItemFromProfileToClan(PlayerCall call, FunctionClanTransferItemRequest body)
    {
        new Clans(call).OwnMembership(body.ClanID).Demand(call, ClanRolePermission.PUT_TO_CLAN_INVENTORY);
        var chest = new ItemsInTransit(call);
        var item = chest.TakeFromCaller(body.ClanID, body.ItemInstanceID);
        if (call.IsFromOutside && chest.Of(body.ClanID).Count(one => one.ItemId == item.ItemId) > MaxOfKind)
            throw new Refusal("The chest has enough of these.", ErrorCode.ACTION_BLOCKED);
        return Moved(call, body, item);
    }

    public static FunctionClanTransferItemResult TransferItemFromClanToProfile(PlayerCall call, FunctionClanTransferItemRequest body)
    {
        new Clans(call).OwnMembership(body.ClanID).Demand(call, ClanRolePermission.CLAIM_CLAN_INVENTORY_ITEM);
        var item = new ItemsInTransit(call).MoveToPlayer(body.ClanID, body.ItemInstanceID, call.Player)
            ?? throw new Refusal("That item is no longer in the chest.", ErrorCode.ITEM_NOT_AVAILABLE);
        Purchases.RefuseHoarding(call, item.ItemId);
        return Moved(call, body, item);
    }

    static FunctionClanTransferItemResult Moved(PlayerCall call, FunctionClanTransferItemRequest body, ItemInstance item) =>
        new()
        {
            ProfileID = call.Player,
            ClanID = body.ClanID,
            ItemInstanceID = item.ItemInstanceId,
            TransferID = item.ItemInstanceId,
        };

    // ---- Money ----

    public static FunctionCurrenciesResult GetClanVirtualCurrency(PlayerCall call, FunctionIDRequest body) =>
        new()
        {
            TargetID = body.ID,
            Currencies = new ClanChest(call, new Clans(call).OwnMembership(body.ID).Clan)
                .Money()
                .ToDictionary(one => one.Key, one => NimboCurrency.Create(one.Key, (uint)one.Value)),
        };

    [InternalOnly]
    public static FunctionChangeCurrencyResult AddClanVirtualCurrency(PlayerCall call, FunctionChangeClanCurrencyRequest body) =>
        Change(call, body, Positive(body.Amount));

    public static FunctionChangeCurrencyResult SubtractClanVirtualCurrency(PlayerCall call, FunctionChangeClanCurrencyRequest body) =>
        Change(call, body, -Positive(body.Amount));

    static FunctionChangeCurrencyResult Change(PlayerCall call, FunctionChangeClanCurrencyRequest body, int by) =>
        new()
        {
            TargetID = body.ClanID,
            BalanceChange = by,
            UpdatedCurrency = NimboCurrency.Create(body.Code, (uint)new ClanChest(call, Owned(call, body.ClanID).Id).Change(body.Code, by)),
        };

    static int Positive(int amount) =>
        amount >= 0 ? amount : throw new Refusal("An amount of money can't be negative.", ErrorCode.INVALID_INPUT);

    // ---- Tasks ----

    public static FunctionClanTasksResult GetTasksForClan(PlayerCall call, FunctionClanTasksRequest body) =>
        ClanTasks.Show(call, new Clans(call).OwnMembership(body.ClanID).Clan);

    [InternalOnly]
    public static FunctionModifyTaskResult<NimboClanTask> AddClanTaskPoints(PlayerCall call, FunctionModifyClanTasksPointsRequest body) =>
        ClanTasks.Open(call, Owned(call, body.ClanID).Id).AddPoints(body.TaskID, body.Points, body.Method);

    public static FunctionClanTasksResult ResetClanTasks(PlayerCall call, FunctionClanTasksRequest body)
    {
        ClanTasks.Open(call, Owned(call, body.ClanID).Id).ResetAll();
        return ClanTasks.Show(call, body.ClanID);
    }

    static Clan Owned(PlayerCall call, string clan)
    {
        var clans = new Clans(call);
        clans.OwnMembership(clan).DemandOwner();
        return clans.Get(clan);
    }
}
