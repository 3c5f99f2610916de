namespace ZarnNetwork;

/// <summary>How often something may happen: a store that fills up again with time.</summary>
/// <param name="most">At once, after a quiet while.</param>
public sealed class Allowance(double perSecond, double most)
{
    readonly double most = most;
    double left = most,
        last;

    public bool IsFull(double now)
    {
        left = Math.Min(most, left + (now - last) * perSecond);
        last = now;
        return left >= most;
    }

    public bool Has(double now) => IsFull(now) || left >= 1.0;

    /// <summary>Also what isn't there: it is missing later.</summary>
    public void Take(double now, double amount = 1.0)
    {
        IsFull(now);
        left -= amount;
    }
}
