namespace ZarnWorld;

/// <summary>
/// Half the outline of a car's end, seen from above: from the car's center line, around a rounded corner, to the side. Each point has a
/// distance from the center line, as a share of the half width, and a distance from the outermost point toward the middle of the car, in
/// meters.
/// </summary>
public sealed class EndCurve
{
    /// <param name="halfWidth">In meters.</param>
    /// <param name="length">How far back the rounding reaches, in meters.</param>
    /// <param name="squareness">2 is an ellipse, 6 nearly a box.</param>
    public EndCurve(float halfWidth, float length, float squareness, int across, int round)
    {
        const int Fine = 160;
        var fine = new (float Width, float Back)[Fine + 1];
        var lengths = new float[Fine + 1];
        var corner = 0;
        for (var i = 0; i <= Fine; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / (2 * Fine));
            fine[i] = (MathF.Pow(MathF.Max(sin, 0f), 2f / squareness), length * (1f - MathF.Pow(MathF.Max(cos, 0f), 2f / squareness)));
            if (i == 0)
                continue;
            var (dx, dz) = ((fine[i].Width - fine[i - 1].Width) * halfWidth, fine[i].Back - fine[i - 1].Back);
            lengths[i] = lengths[i - 1] + MathF.Sqrt(dx * dx + dz * dz);
            if (dx >= dz)
                corner = i;
        }
        Points = new (float, float)[across + round + 1];
        Girth = new float[across + round + 1];
        for (var i = 0; i < Points.Length; i++)
        {
            var wanted =
                i <= across ? lengths[corner] * i / across : lengths[corner] + (lengths[Fine] - lengths[corner]) * (i - across) / round;
            var at = Array.FindIndex(lengths, 1, l => l >= wanted - 1e-6f);
            if (at < 0)
                at = Fine;
            var t = Math.Clamp((wanted - lengths[at - 1]) / MathF.Max(lengths[at] - lengths[at - 1], 1e-6f), 0f, 1f);
            Points[i] = (
                fine[at - 1].Width + (fine[at].Width - fine[at - 1].Width) * t,
                fine[at - 1].Back + (fine[at].Back - fine[at - 1].Back) * t
            );
            Girth[i] = wanted;
        }
        Points[0] = (0f, 0f);
        Points[^1] = (1f, length);
    }

    public (float Width, float Back)[] Points { get; }

    /// <summary>Distance of each point from the middle, measured along the curve, in meters.</summary>
    public float[] Girth { get; }
}
