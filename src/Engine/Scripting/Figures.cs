namespace ZarnEngine;

/// <summary>Named numbers that components offer to scripted play, tests and readouts: "speedKmh", "gear".</summary>
public sealed class Figures
{
    readonly Dictionary<string, (EngineObject Owner, Func<double> Read)> offers = new(StringComparer.Ordinal);

    /// <summary>Stands until the owner is destroyed or another offers the same name.</summary>
    public void Offer(string name, EngineObject owner, Func<double> read) => offers[name] = (owner, read);

    internal void ForgetDestroyed()
    {
        foreach (var (name, offer) in offers)
            if (offer.Owner.IsDestroyed)
                offers.Remove(name);
    }

    /// <summary>False when nobody alive offers it.</summary>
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
