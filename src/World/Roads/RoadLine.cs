using System.Numerics;

namespace ZarnWorld;

/// <summary>A smooth curve through the points of a road, sampled at regular intervals.</summary>
public sealed partial class RoadLine
{
    const float WantedSampleLength = 3f;

    /// <summary>Radius, in meters, below which a bend has curbs.</summary>
    const float CurbRadius = 130f;

    /// <summary>Number of samples by which curbs extend beyond both ends of a bend.</summary>
    const int CurbReach = 5;

    public RoadLine(IReadOnlyList<RoadPoint> points, bool isClosed)
    {
        IsClosed = isClosed;
        var fine = Trace(points, isClosed);
        Length = fine[^1].Distance;
        var count = Math.Max((int)MathF.Round(Length / WantedSampleLength), 2);
        Samples = new RoadSample[isClosed ? count : count + 1];
        var banking = new float[Samples.Length];
        for (int i = 0, at = 0; i < Samples.Length; i++)
        {
            var distance = Length * i / count;
            while (at < fine.Count - 2 && fine[at + 1].Distance < distance)
                at++;
            var part = (distance - fine[at].Distance) / MathF.Max(fine[at + 1].Distance - fine[at].Distance, 1e-4f);
            Samples[i] = new(fine[at].Design, Vector3.Lerp(fine[at].Position, fine[at + 1].Position, part), default, default, default)
            {
                Distance = distance,
                Width = float.Lerp(fine[at].Width, fine[at + 1].Width, part),
            };
            banking[i] = float.Lerp(fine[at].Bank, fine[at + 1].Bank, part);
        }
        ApplyBanking(banking);
        MeasureCurvature();
    }

    public bool IsClosed { get; }

    /// <summary>In meters.</summary>
    public float Length { get; }
    public RoadSample[] Samples { get; }

    /// <summary>Distance between two samples, in meters.</summary>
    public float SampleLength => Length / (IsClosed ? Samples.Length : Samples.Length - 1);

    /// <summary>Returns a sample. Beyond the ends, a closed road wraps around, and an open one repeats the sample at that end.</summary>
    public RoadSample this[int index] =>
        Samples[IsClosed ? (index % Samples.Length + Samples.Length) % Samples.Length : Math.Clamp(index, 0, Samples.Length - 1)];

    /// <summary>Returns the sample nearest to a distance from the start, in meters.</summary>
    public RoadSample AtDistance(float distance) =>
        this[(int)MathF.Round(distance / Length * (IsClosed ? Samples.Length : Samples.Length - 1))];

    /// <summary>Distance from the start, in meters, to the sample nearest to a position.</summary>
    public float DistanceAt(Vector2 position) =>
        Samples.MinBy(sample => Vector2.DistanceSquared(new(sample.Position.X, sample.Position.Z), position)).Distance;

    /// <param name="banking">Angle of each sample, in degrees.</param>
    void ApplyBanking(float[] banking)
    {
        var turned = new RoadSample[Samples.Length];
        for (var i = 0; i < Samples.Length; i++)
        {
            var sample = Samples[i];
            var forward = Vector3.Normalize(this[i + 1].Position - this[i - 1].Position);
            var level = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, forward));
            var lean = Quaternion.CreateFromAxisAngle(forward, -banking[i] * MathF.PI / 180f);
            var right = Vector3.Transform(level, lean);
            turned[i] = sample with { Forward = forward, Right = right, Up = Vector3.Cross(forward, right) };
        }
        turned.CopyTo(Samples, 0);
    }

    void MeasureCurvature()
    {
        var bends = new float[Samples.Length];
        for (var i = 0; i < bends.Length; i++)
        {
            var (before, after) = (this[i - 2].Forward, this[i + 2].Forward);
            var turn = before.X * after.Z - before.Z * after.X;
            bends[i] = -MathF.Asin(Math.Clamp(turn, -1f, 1f)) / (4f * SampleLength);
        }
        for (var i = 0; i < Samples.Length; i++)
            Samples[i] = Samples[i] with { Curvature = bends[i] };

        var isLoose = Samples.Any(s => s.Design.Surface != Ground.Asphalt);
        for (var i = 0; i < Samples.Length && !isLoose; i++)
        {
            var strongest = 0f;
            for (var near = -CurbReach; near <= CurbReach; near++)
            {
                var weight = 1f - MathF.Abs(near) / (CurbReach + 1f);
                strongest = MathF.Max(strongest, weight * Math.Clamp((MathF.Abs(this[i + near].Curvature) * CurbRadius - 1f) * 4f, 0f, 1f));
            }
            var strength = Math.Clamp(strongest * 2.5f, 0f, 1f);
            Samples[i] = Samples[i] with { Curb = strength };
        }
    }

    /// <summary>Traces a centripetal Catmull-Rom spline, which neither loops nor overshoots between unevenly spaced points.</summary>
    static List<(RoadPoint Design, Vector3 Position, float Distance, float Width, float Bank)> Trace(
        IReadOnlyList<RoadPoint> points,
        bool isClosed
    )
    {
        const int steps = 40;
        var traced = new List<(RoadPoint, Vector3 Position, float Distance, float, float)>();
        var spans = isClosed ? points.Count : points.Count - 1;
        for (var i = 0; i < spans; i++)
        {
            var (a, b, c, d) = (Point(i - 1), Point(i), Point(i + 1), Point(i + 2));
            for (var step = 0; step <= steps; step++)
            {
                if (step == steps && i < spans - 1)
                    break;
                var t = (float)step / steps;
                var position = CatmullRom(a.Position, b.Position, c.Position, d.Position, t);
                var smooth = t * t * (3f - 2f * t);
                var distance = traced.Count == 0 ? 0f : traced[^1].Distance + Vector3.Distance(position, traced[^1].Position);
                traced.Add((b, position, distance, float.Lerp(b.Width, c.Width, smooth), float.Lerp(b.Bank, c.Bank, smooth)));
            }
        }
        return traced;

        RoadPoint Point(int index)
        {
            if (isClosed)
                return points[(index % points.Count + points.Count) % points.Count];
            if (index < 0)
                return points[0] with { X = 2f * points[0].X - points[1].X, Z = 2f * points[0].Z - points[1].Z };
            return index < points.Count
                ? points[index]
                : points[^1] with
                {
                    X = 2f * points[^1].X - points[^2].X,
                    Z = 2f * points[^1].Z - points[^2].Z,
                };
        }
    }

    static Vector3 CatmullRom(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
    {
        var t1 = Knot(a, b);
        var t2 = t1 + Knot(b, c);
        var t3 = t2 + Knot(c, d);
        var time = t1 + (t2 - t1) * t;
        var ab = Mix(a, b, 0f, t1, time);
        var bc = Mix(b, c, t1, t2, time);
        var cd = Mix(c, d, t2, t3, time);
        return Mix(Mix(ab, bc, 0f, t2, time), Mix(bc, cd, t1, t3, time), t1, t2, time);

        static float Knot(Vector3 from, Vector3 to) => MathF.Max(MathF.Sqrt(Vector3.Distance(from, to)), 1e-3f);
        static Vector3 Mix(Vector3 from, Vector3 to, float start, float end, float time) =>
            Vector3.Lerp(from, to, (time - start) / (end - start));
    }
}
