using Nimbo;

namespace ZarnServices;

[CloudFunctions]
static class BattlePassFunctions
{
    public static FunctionBattlePassStatesResult GetPlayerBattlePassStates(PlayerCall call, FunctionBattlePassRequest body) =>
        new()
        {
            ProfileStates =
            [
                .. (body.BattlePassID.Length == 0 ? Active(call, body.TimeZone) : [Open(call, body)]).Select(pass => pass.State()),
            ],
        };

    public static FunctionBattlePassFullInfoResult GetBattlePassFullInformation(PlayerCall call, FunctionBattlePassRequest body)
    {
        var pass = Open(call, body);
        return new() { ProfileState = pass.State(), Instance = pass.Pass };
    }

    /// <summary>Adds experience to a battle pass, or to every active one if the request names none.</summary>
    [InternalOnly]
    public static FunctionAddPassAddExpResult AddBattlePassExpirience(PlayerCall call, FunctionAddPassExpRequest body) =>
        new()
        {
            ExpTable = (body.BattlePassID.Length == 0 ? Active(call, body.TimeZone) : [Open(call, body)]).ToDictionary(
                pass => pass.Pass.ID,
                pass => pass.AddExperience(body.ExpToAdd)
            ),
        };

    /// <summary>The client expects the pass's ID in <c>InstanceID</c>.</summary>
    public static FunctionBattlePassGrantRewardResult GetRewardFromBattlePassInstance(PlayerCall call, FunctionGetPassRewardRequest body) =>
        new()
        {
            InstanceID = body.BattlePassID,
            RewardResult = Open(call, body).Collect(body.LevelIndex, body.IsPremium),
            IsPremium = body.IsPremium,
        };

    [InternalOnly]
    public static void GrantPremiumAccessToBattlePass(PlayerCall call, FunctionBattlePassRequest body) => Open(call, body).OpenPremium();

    public static void ResetPlayerStateForBattlePass(PlayerCall call, FunctionBattlePassRequest body) => Open(call, body).Reset();

    // ---- Tickets ----

    public static BattlePassInstance PreTicketPurchaseProccess(PlayerCall call, FunctionTicketRequest body)
    {
        var pass = Open(call, body.BattlePassID, body.TimeZone);
        pass.CheckTicket(pass.Ticket(body.TicketID));
        return pass.Pass;
    }

    /// <summary>Only reports the ticket: the purchase has already granted it.</summary>
    public static FunctionPostPurchaseTicketResult PostTicketPurchaseProccess(PlayerCall call, FunctionTicketRequest body) =>
        Fill(new FunctionPostPurchaseTicketResult(), Open(call, body.BattlePassID, body.TimeZone), body.TicketID);

    [InternalOnly]
    public static FunctionGrantTicketResult GrantTicket(PlayerCall call, FunctionTicketRequest body)
    {
        var pass = Open(call, body.BattlePassID, body.TimeZone);
        var ticket = pass.Ticket(body.TicketID);
        pass.CheckTicket(ticket);
        pass.AddTicket(ticket);
        return Fill(new FunctionGrantTicketResult(), pass, body.TicketID);
    }

    static T Fill<T>(T result, PlayerPass pass, string ticketId)
        where T : FunctionGrantTicketResult
    {
        var ticket = pass.Ticket(ticketId);
        result.BattlePassID = pass.Pass.ID;
        result.BattlePassInstanceID = pass.Pass.InstanceID;
        result.TicketID = ticket.ID;
        result.TicketCatalogID = ticket.GetCatalogID();
        result.Ticket = ticket;
        return result;
    }

    // ---- Tasks ----

    public static FunctionProfileTasksResult GetBattlePassTasks(PlayerCall call, FunctionBattlePassTasksRequest body) =>
        TaskPools.Show(call, Open(call, body.BattlePassID, body.TimeZone).TaskPool, PlayerTime.Of(call));

    [InternalOnly]
    public static FunctionModifyTaskResult<NimboProfileTask> AddBattlePassTasksPoints(
        PlayerCall call,
        FunctionBattlePassAddTaskPointsRequest body
    ) => Tasks(call, body).AddPoints(body.TaskID, body.Points, ModifyMethod.ADD);

    public static FunctionModifyTaskResult<NimboProfileTask> PickupBattlePassTaskReward(
        PlayerCall call,
        FunctionBattlePassTasksRequest body
    ) => Tasks(call, body).Collect(body.TaskID);

    static TaskBook<NimboProfileTask> Tasks(PlayerCall call, FunctionBattlePassTasksRequest body) =>
        TaskPools.Open(call, Open(call, body.BattlePassID, body.TimeZone).TaskPool);

    static PlayerPass Open(PlayerCall call, FunctionBattlePassRequest body) => Open(call, body.BattlePassID, body.TimeZone);

    static PlayerPass Open(PlayerCall call, string id, int zone)
    {
        PlayerTime.Of(call, zone);
        return PlayerPass.Open(call, id);
    }

    static IEnumerable<PlayerPass> Active(PlayerCall call, int zone)
    {
        PlayerTime.Of(call, zone);
        return PlayerPass.All(call).Where(pass => pass.Pass.IsActive);
    }
}
