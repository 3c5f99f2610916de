namespace ZarnEngine;

/// <summary>Named values that components offer to scripts, tests and readouts, such as "speedKmh" or "gear".</summary>
public sealed class Figures
{
    readonly Dictionary<string, (EngineObject Owner, Func<double> Read)> offers = new(StringComparer.Ordinal);

    /// <summary>The value is available until its owner is destroyed or another owner offers the same name.</summary>
    public void Offer(string name, EngineObject owner, Func<double> read) => offers[name] = (owner, read);

    internal void ForgetDestroyed()
    {
        foreach (var (name, offer) in offers)
            if (offer.Owner.IsDestroyed)
                offers.Remove(name);
    }

    /// <summary>Returns false if no existing object offers this value.</summary>
    public bool TryRead(string name, out double value)
    {
        value = 0;
        if (!offers.TryGetValue(name, out var offer) || offer.Owner.IsDestroyed)
            return false;
        value = offer.Read();
        return true;
    }

    public IEnumerable<string> Names => offers.Where(o => !o.Value.Owner.IsDestroyed).Select(o => o.Key).Order(StringComparer.Ordinal);
}
