using Nimbo;

namespace ZarnServices;

[CloudFunctions]
static class RouletteFunctions
{
    sealed class Spins { public int Day; public int Count; }

    const string StateName = "roulette";

    public static RouletteTable GetRouletteTable(PlayerCall call, FunctionBaseRequest body) => call.Content.Roulette;

    public static FunctionSpinRouletteResult SpinRoulette(PlayerCall call, FunctionBaseRequest body)
    {
        if (call.Content.Roulette.Positions is not { Count: > 0 } sectors)
            throw new Refusal("There is no roulette.", ErrorCode.ROULETTE_NOT_CONFIGURED);
        var today = PlayerTime.Of(call).Day;
        var spins = call.State<Spins>(StateName);
        if (spins.Day < today) spins = new() { Day = today };
        if (spins.Count >= call.Content.RouletteSpinsPerDay)
            throw new Refusal("No more spins today: come back tomorrow.", ErrorCode.REWARD_NOT_AVAILAVLE);
        spins.Count++;
        call.SaveState(StateName, spins);

        var sector = call.Random.Draw(sectors, one => one.Weight);
        return new() { DroppedPosition = sector, RewardResult = Rewards.Grant(call, sector.Reward ?? new()) };
    }
}
