namespace ZarnNetwork;

/// <summary>Limits how often something may happen (token bucket).</summary>
/// <param name="capacity">Burst limit: number allowed at once after a pause.</param>
public sealed class RateLimiter(double perSecond, double capacity)
{
    readonly double capacity = capacity;
    double tokens = capacity;
    double last;

    public bool IsFull(double now)
    {
        tokens = Math.Min(capacity, tokens + (now - last) * perSecond);
        last = now;
        return tokens >= capacity;
    }

    public bool Has(double now) => IsFull(now) || tokens >= 1.0;

    /// <summary>
    /// Takes tokens, even more than there are. In that case, <see cref="Has"/> returns false until a whole token is available again.
    /// </summary>
    public void Take(double now, double amount = 1.0)
    {
        IsFull(now);
        tokens -= amount;
    }
}
