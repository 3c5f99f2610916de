namespace ZarnWorld;

/// <summary>Does something with what is held: loads it, pumps it, takes it out.</summary>
/// <param name="works">How it is held meanwhile, as far as the keys say so.</param>
sealed class HandlingMotion(float seconds, Hold works, params (float At, Handling Hands)[] keys) : HoldingMotion
{
    readonly Handling[] hands = [.. keys.Select(static k => k.Hands)];
    readonly float[] times = [.. keys.Select(static k => k.At)];

    /// <summary>Whatever the other hand holds isn't aimed meanwhile.</summary>
    public bool LowersWeapon { get; init; }

    protected override float AimOf(Animator animator) => LowersWeapon ? 0f : base.AimOf(animator);

    public override float SecondsOf(Animator animator) => seconds;

    protected override Handling HandlingAt(float share) => hands.Length == 1 ? hands[0] : Mixed.Along(hands, times, share);

    protected override (Hold, float) HoldOf(Animator animator, in Handling handling)
    {
        var (hold, weight) = base.HoldOf(animator, handling);
        hold = Mixed.Between(Holds.Empty, hold, weight);
        return (Mixed.Between(hold, works, handling.Works), 1f);
    }
}
