using Nimbo;

namespace ZarnServices;

/// <summary>What a booster multiplies: a currency that play earns, or experience.</summary>
public sealed record BoosterEffect(string Code, int Factor)
{
    public const string Experience = "XP";
}

/// <summary>Boosters that a player has and that haven't run out.</summary>
static class Boosters
{
    /// <summary>The strongest counts: they don't multiply each other.</summary>
    public static int FactorOf(PlayerCall call, string code) =>
        call.Content.Boosters.Where(booster => booster.Value.Code == code && call.Belongings.Has(call.Player, booster.Key))
            .Select(booster => booster.Value.Factor).DefaultIfEmpty(1).Max();
}
