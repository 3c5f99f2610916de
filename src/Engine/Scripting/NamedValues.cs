namespace ZarnEngine;

/// <summary>Named values that components offer to scripts, tests and readouts, such as "speedKmh" or "gear".</summary>
public sealed class NamedValues
{
    readonly Dictionary<string, (EngineObject Owner, Func<double> Read)> values = new(StringComparer.Ordinal);

    /// <summary>The value is available until its owner is destroyed or another owner offers the same name.</summary>
    public void Offer(string name, EngineObject owner, Func<double> read) => values[name] = (owner, read);

    internal void ForgetDestroyed()
    {
        foreach (var (name, offer) in values)
            if (offer.Owner.IsDestroyed)
                values.Remove(name);
    }

    /// <summary>Returns false if no existing object offers this value.</summary>
    public bool TryRead(string name, out double value)
    {
        value = 0;
        if (!values.TryGetValue(name, out var offer) || offer.Owner.IsDestroyed)
            return false;
        value = offer.Read();
        return true;
    }

    public IEnumerable<string> Names => values.Where(o => !o.Value.Owner.IsDestroyed).Select(o => o.Key).Order(StringComparer.Ordinal);
}
