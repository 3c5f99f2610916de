using Nimbo;

namespace ZarnServices;

/// <summary>
/// Accepts the earnings of a drive: all or nothing, and only once. The game repeats the call until it gets a response, even a month later,
/// so the ID of each payment is kept forever.
/// </summary>
static class EarningsReceiver
{
    const int MaxItems = 50;
    const int MaxStages = 20;
    const int MaxStageLength = 40;

    /// <summary>
    /// Time for which the service remembers earnings that consist only of points for tasks. There's one for each minute and each kilometer.
    /// </summary>
    static readonly TimeSpan PointsLifetime = TimeSpan.FromDays(7);

    /// <summary>Called at each sign-in.</summary>
    public static void ForgetOldPoints(PlayerCall call, string player) =>
        call.Database.Execute($"DELETE FROM earnings WHERE player = {player} AND things = '[]' AND at < {call.Now - PointsLifetime}");

    public static EarningAnswer Take(PlayerCall call, ScriptArguments arguments)
    {
        if (call.Player == GameServerCalls.Account)
            throw new Refusal("Only players can do that.", ErrorCode.NOT_ENOUGH_RIGHTS);
        if (
            arguments.earning is not { } earning
            || !Guid.TryParseExact(earning.Id, "N", out _)
            || earning.Things.Count > MaxItems
            || earning.Opened.Count > MaxStages
        )
            throw Refusal.Logged("You can't earn that by driving.", ErrorCode.INVALID_INPUT);
        if (Find(call, earning.Id, earning.IsDoubled) is { } before)
        {
            if (before.Things.Exists(static thing => thing.Type == EarnedThing.Experience))
                before.Level = Levels.Of(call, call.Player).ToAddExpResult(false, null);
            return before;
        }

        var answer = new EarningAnswer();
        var earned = call.Now - TimeSpan.FromSeconds(Math.Max(0, arguments.secondsAgo));
        if (earning.IsDoubled)
            answer.Things.Add(DoublePay(call, earning.Id));
        else
            foreach (var thing in earning.Things)
                answer.Things.Add(Give(call, thing, earned, answer));
        foreach (var stage in earning.Opened)
            Open(call, stage);
        foreach (var (taskOrCategory, points) in earning.Points)
        {
            if (points <= 0)
                throw Refusal.Logged("Task progress can't go down.");
            Earnings.Count(call, taskOrCategory, points);
            Goals.AddToTasks(call, taskOrCategory, points);
            Goals.Count(call, taskOrCategory, points);
        }
        call.Database.Execute(
            $"""
            INSERT INTO earnings (player, id, is_doubled, at, things)
            VALUES ({call.Player}, {earning.Id}, {earning.IsDoubled}, {call.Now}, {JsonPlugin.ToJson(answer.Things)})
            """
        );
        call.Database.CountUnreportedRow();
        return answer;
    }

    static EarningAnswer? Find(PlayerCall call, string id, bool isDoubled) =>
        call.Database.Text($"SELECT things FROM earnings WHERE player = {call.Player} AND id = {id} AND is_doubled = {isDoubled}")
            is { } things
            ? new() { Things = JsonPlugin.FromJson<List<EarnedThing>>(things) }
            : null;

    /// <summary>Grants one thing, with the boosters and events that were active when the player earned it.</summary>
    static EarnedThing Give(PlayerCall call, EarnedThing thing, DateTime earned, EarningAnswer answer)
    {
        if (thing.Count <= 0)
            throw Refusal.Logged("You can't earn that by driving.", ErrorCode.INVALID_INPUT);
        if (thing.Type == EarnedThing.Experience)
        {
            var at = Count();
            var (before, factor) = (Levels.Of(call, call.Player).CurrentExp, Levels.FactorOf(call, at));
            var level = Levels.Add(call, thing.Count, at);
            if (answer.Level is not { NewLevelReached: true })
                answer.Level = level;
            return new()
            {
                Type = thing.Type,
                Count = level.CurrentExp - before,
                Factor = (float)factor,
            };
        }
        if (call.Wallet.Balances(call.Player).ContainsKey(thing.Type))
            return Pay(call, thing.Type, thing.Count, Boosters.FactorOf(call, thing.Type, Count()));
        string[] wanted = [.. Enumerable.Repeat(thing.Type, Math.Min(thing.Count, MaxItems))];
        var granted = Rewards.Grant(call, new() { BundledItems = [.. call.IsFromOutside ? FreeItems.Missing(call, wanted) : wanted] });
        answer.Instances.AddRange(granted.GrantedInstances!);
        return new() { Type = thing.Type, Count = wanted.Length };

        // The player's game reports the time, so it counts only as far back as the limits allow.
        DateTime Count()
        {
            var earliest = Earnings.Count(call, thing.Type, thing.Count);
            return earned > earliest ? earned : earliest;
        }
    }

    /// <summary>Pays the drive's cash reward again, with the same boosters. Cash that was won as a bonus isn't paid again.</summary>
    static EarnedThing DoublePay(PlayerCall call, string id)
    {
        if (Find(call, id, isDoubled: false)?.Things.Find(static thing => thing.Type == "CR") is not { } cash)
            throw new Refusal("You haven't been paid for that drive yet.", ErrorCode.ACTION_BLOCKED);
        var factor = (int)cash.Factor;
        Earnings.Count(call, cash.Type, cash.Count / factor);
        return Pay(call, cash.Type, cash.Count / factor, factor);
    }

    static EarnedThing Pay(PlayerCall call, string code, int amount, int factor)
    {
        var paid = (int)Math.Min((long)amount * factor, int.MaxValue);
        call.Wallet.Add(call.Player, code, paid);
        return new()
        {
            Type = code,
            Count = paid,
            Factor = factor,
        };
    }

    static void Open(PlayerCall call, OpenedStage stage)
    {
        if (!stage.Key.StartsWith(OpenedStage.Prefix, StringComparison.Ordinal) || stage.Key.Length + stage.Value.Length > MaxStageLength)
            throw Refusal.Logged("There's no such stage.", ErrorCode.INVALID_INPUT);
        if (!stage.IsBeyond(call.Data.Get(call.Player, [stage.Key]).GetValueOrDefault(stage.Key)?.Value))
            return;
        call.Data.Set(call.Player, stage.Key, stage.Value);
        call.Data.CheckSize(call.Player);
    }
}
