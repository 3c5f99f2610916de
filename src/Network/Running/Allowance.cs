namespace ZarnNetwork;

/// <summary>Limits how often something may happen (token bucket).</summary>
/// <param name="most">Number allowed at once, after a pause.</param>
public sealed class Allowance(double perSecond, double most)
{
    readonly double most = most;
    double left = most;
    double last;

    public bool IsFull(double now)
    {
        left = Math.Min(most, left + (now - last) * perSecond);
        last = now;
        return left >= most;
    }

    public bool Has(double now) => IsFull(now) || left >= 1.0;

    /// <summary>May overdraw; the debt is paid off first.</summary>
    public void Take(double now, double amount = 1.0)
    {
        IsFull(now);
        left -= amount;
    }
}
