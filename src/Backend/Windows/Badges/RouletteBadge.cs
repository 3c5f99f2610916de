namespace Nimbo.UI;

/// <summary>Counts the player's remaining spins for today.</summary>
public sealed class RouletteBadge : BackendBadge
{
    static IRoulette Roulette => NimboModule.Get<NimboRouletteModule>();

    protected override void OnEnabled()
    {
        Hear(Roulette.OnSpin, Refresh);
        base.OnEnabled();
    }

    public override void Request() =>
        Roulette.GetRouletteTable(answer =>
        {
            if (answer.Table is { } table && !IsDestroyed)
                UpdateCount(table.SpinsLeft);
        });
}
