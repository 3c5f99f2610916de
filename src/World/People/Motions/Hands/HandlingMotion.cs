namespace ZarnWorld;

/// <summary>Does something with what is held: loads it, pumps it, takes it out.</summary>
sealed class HandlingMotion(float seconds, params (float At, Handling Hands)[] keys) : HoldingMotion
{
    readonly Handling[] hands = [.. keys.Select(static k => k.Hands)];
    readonly float[] times = [.. keys.Select(static k => k.At)];

    public override float SecondsOf(Animator animator) => seconds;
    protected override Handling HandlingAt(float share, Animator animator) => Mixed.Along(hands, times, share);
}
