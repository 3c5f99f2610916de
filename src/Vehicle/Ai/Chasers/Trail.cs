namespace Rigwork.AI;

/// <summary>Where somebody has been lately, and how fast.</summary>
sealed class Trail
{
    /// <summary>Metres between two marks.</summary>
    const float Spacing = 4f;
    const int Length = 256;

    /// <summary>How far ahead a pursuer aims: metres, and seconds of his speed.</summary>
    const float Sight = 5f,
        SightSeconds = 0.4f;

    /// <summary>m/s².</summary>
    const float Braking = 5f;

    readonly (Vector3 Place, float Velocity)[] marks = new (Vector3, float)[Length];
    int count,
        passed;
    Vector3 last;

    /// <summary>m/s, of this moment.</summary>
    public float TargetVelocity { get; private set; }

    /// <summary>Somebody else is followed from now on.</summary>
    public void Forget() => (count, passed, TargetVelocity) = (0, 0, 0f);

    public void Follow(Vector3 place, float seconds)
    {
        if (count > 0)
            TargetVelocity = Vector3.Distance(place, last) / seconds;
        last = place;
        if (count == 0 || Vector3.Distance(place, marks[(count - 1) % Length].Place) >= Spacing)
            marks[count++ % Length] = (place, TargetVelocity);
    }

    /// <summary>The mark to drive to.</summary>
    public Vector3 Ahead(Vector3 from, float velocity)
    {
        passed = Math.Max(passed, count - Length);
        // The last one that he has reached: a shorter way to a later one is taken, too.
        for (var i = passed; i < count; i++)
            if (Vector3.Distance(marks[i % Length].Place, from) < 2f * Spacing)
                passed = i;
        var aim = passed;
        while (aim < count && Vector3.Distance(marks[aim % Length].Place, from) < Sight + velocity * SightSeconds)
            aim++;
        return aim >= count ? last : marks[aim % Length].Place;
    }

    /// <summary>Where he was so many metres ago, and how he moved there; none that far back.</summary>
    public bool TryBehind(float metres, out Vector3 place, out Vector3 velocity)
    {
        var mark = count - 1 - (int)(metres / Spacing);
        (place, velocity) = (default, default);
        if (mark < 0 || mark <= count - Length)
            return false;
        var here = marks[mark % Length];
        place = here.Place;
        velocity = Vector3.Normalize(marks[(mark + 1) % Length].Place - here.Place) * here.Velocity;
        passed = mark;
        return true;
    }

    /// <summary>Metres to the last mark that was reached.</summary>
    public float Aside(Vector3 from) =>
        count == 0 ? float.PositiveInfinity : Vector3.Distance(marks[Math.Max(passed, count - Length) % Length].Place, from);

    /// <summary>m/s from which a pursuer still comes down to what was driven at every mark before him.</summary>
    public float Fastest(float haste, float least)
    {
        var fastest = float.PositiveInfinity;
        for (var i = passed; i < count; i++)
        {
            var there = MathF.Max(marks[i % Length].Velocity, least) * haste;
            fastest = MathF.Min(fastest, MathF.Sqrt(there * there + 2f * Braking * Spacing * (i - passed)));
        }
        return fastest;
    }
}
