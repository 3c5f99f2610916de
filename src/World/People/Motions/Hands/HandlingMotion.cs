namespace ZarnWorld;

/// <summary>Does something with the held item, such as loading, pumping, or drawing it.</summary>
/// <param name="workHold">How the item is held while being worked on; see <see cref="Handling.WorkShare"/>.</param>
sealed class HandlingMotion(float seconds, Hold workHold, params (float At, Handling Hands)[] keys) : HoldingMotion
{
    readonly Handling[] hands = [.. keys.Select(static k => k.Hands)];
    readonly float[] times = [.. keys.Select(static k => k.At)];

    /// <summary>Whether a character who holds a weapon in the other hand stops aiming during the animation.</summary>
    public bool LowersWeapon { get; init; }

    protected override float AimOf(Animator animator) => LowersWeapon ? 0f : base.AimOf(animator);

    public override float SecondsOf(Animator animator) => seconds;

    protected override Handling HandlingAt(float share) => hands.Length == 1 ? hands[0] : FloatBlend.Spline(hands, times, share);

    protected override (Hold, float) HoldOf(Animator animator, in Handling handling)
    {
        var (hold, weight) = base.HoldOf(animator, handling);
        hold = FloatBlend.Between(Holds.Empty, hold, weight);
        return (FloatBlend.Between(hold, workHold, handling.WorkShare), 1f);
    }
}
