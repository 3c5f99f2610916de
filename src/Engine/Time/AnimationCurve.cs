namespace ZarnEngine;

/// <summary>
/// Values over time, joined by cubic Hermite segments. At a key's time, the result is exactly that key's value. Outside the keys, the first
/// or last value applies.
/// </summary>
public sealed class AnimationCurve
{
    readonly List<CurveKey> keys = [];

    public AnimationCurve(params ReadOnlySpan<CurveKey> keys)
    {
        foreach (var key in keys)
            AddKey(key);
    }

    public IReadOnlyList<CurveKey> Keys => keys;
    public int Length => keys.Count;
    public CurveKey this[int index] => keys[index];

    public static AnimationCurve Linear(float startTime, float startValue, float endTime, float endValue)
    {
        var slope = (endValue - startValue) / (endTime - startTime);
        return new(new(startTime, startValue, slope, slope), new(endTime, endValue, slope, slope));
    }

    /// <summary>Inserts a key in order of time. Returns its index, or −1 if there is already a key at that time.</summary>
    public int AddKey(CurveKey key)
    {
        var at = 0;
        while (at < keys.Count && keys[at].Time < key.Time)
            at++;
        if (at < keys.Count && keys[at].Time == key.Time)
            return -1;
        keys.Insert(at, key);
        return at;
    }

    /// <summary>
    /// Adds a key, and smooths the curve at this key and its neighbors: the slope at each is that of a line from its previous to its next
    /// key.
    /// </summary>
    public int AddKey(float time, float value)
    {
        var at = AddKey(new CurveKey(time, value, 0f, 0f));
        if (at < 0)
            return at;
        for (var i = Math.Max(at - 1, 0); i <= Math.Min(at + 1, keys.Count - 1); i++)
            SmoothTangents(i);
        return at;
    }

    public void SmoothTangents(int index)
    {
        var before = keys[Math.Max(index - 1, 0)];
        var after = keys[Math.Min(index + 1, keys.Count - 1)];
        var slope = after.Time > before.Time ? (after.Value - before.Value) / (after.Time - before.Time) : 0f;
        keys[index] = keys[index] with { InTangent = slope, OutTangent = slope };
    }

    public void MoveKey(int index, CurveKey key)
    {
        keys.RemoveAt(index);
        AddKey(key);
    }

    public void Clear() => keys.Clear();

    public float Evaluate(float time)
    {
        if (keys.Count == 0)
            return 0f;
        if (time <= keys[0].Time)
            return keys[0].Value;
        if (time >= keys[^1].Time)
            return keys[^1].Value;
        int low = 0;
        int high = keys.Count - 1;
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            if (keys[middle].Time <= time)
                low = middle;
            else
                high = middle;
        }
        var (a, b) = (keys[low], keys[high]);
        if (time == a.Time)
            return a.Value;
        var span = b.Time - a.Time;
        // An infinite tangent makes a step.
        if (float.IsInfinity(a.OutTangent) || float.IsInfinity(b.InTangent))
            return a.Value;
        var t = (time - a.Time) / span;
        float t2 = t * t;
        float t3 = t2 * t;
        return (2f * t3 - 3f * t2 + 1f) * a.Value
            + (t3 - 2f * t2 + t) * span * a.OutTangent
            + (3f * t2 - 2f * t3) * b.Value
            + (t3 - t2) * span * b.InTangent;
    }
}
