using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// The light of street lamps on a road. It follows the road's bends and banking, and is invisible by day. Each lamp's mesh ends halfway to the
/// next lamp and contains that one's light, too: pools that overlap would have to be drawn twice.
/// </summary>
static class RoadLamplight
{
    const int Columns = 6;
    const float ReachAlong = 22f;
    const float ReachBeside = 14f;
    const float HeightAboveRoad = 0.03f;

    /// <summary>Exponent of the falloff: a higher one concentrates the light under the lamp.</summary>
    const float Steepness = 1.8f;

    /// <summary>Light that the second layer leaves out, as a share of the brightness below it. It's too weak to be worth drawing.</summary>
    const float Negligible = 0.05f;

    /// <summary>Square root of the factor by which a lamp brightens the road right under it, minus 1.</summary>
    static readonly Vector3 Strength = new(0.7f, 0.5f, 0.24f);

    /// <param name="lamps">For each lamp, the number of the sample beside it, and the lamp's distance to the right of the road's middle.</param>
    public static void Add(RoadLine line, IReadOnlyList<(int Sample, float Beside)> lamps, Transform parent)
    {
        var reach = (int)MathF.Ceiling(ReachAlong / line.SampleLength);
        for (var i = 0; i < lamps.Count; i++)
        {
            var lamp = lamps[i].Sample;
            var first = i == 0 ? lamp - reach : Math.Max(lamp - reach, (lamps[i - 1].Sample + lamp) / 2);
            var last = i == lamps.Count - 1 ? lamp + reach : Math.Min(lamp + reach, (lamp + lamps[i + 1].Sample) / 2);
            var near = lamps.Skip(i - 1).Take(i == 0 ? 2 : 3).ToArray();
            (SceneryModel.From("Road lamplight", Build(line, near, first, last)) with { CastsShadow = false }).Place(parent, default);
        }
    }

    /// <summary>Builds two layers, because one can at most double the brightness below it. The second covers only the brightest part.</summary>
    static MeshBuilder Build(RoadLine line, (int Sample, float Beside)[] lamps, int first, int last)
    {
        var builder = new MeshBuilder("Road lamplight");
        var corners = new int[2, Columns + 1];
        var isLit = new bool[2, Columns + 1];
        for (var layer = 0; layer < 2; layer++)
        for (var row = first; row <= last; row++)
        {
            var (now, before) = (row & 1, ~row & 1);
            for (var column = 0; column <= Columns; column++)
            {
                var sample = line[row];
                var beside = (column / (float)Columns - 0.5f) * sample.Width;
                var light = LightAt(line, lamps, row, beside);
                var below = Vector3.Min(light, new(2f));
                var own = layer == 0 ? below - Vector3.One : Vector3.Max(light / below - new Vector3(1f + Negligible), Vector3.Zero);
                builder.Color = new(own.X, own.Y, own.Z);
                corners[now, column] = builder.Vertex(sample.At(beside, HeightAboveRoad), sample.Up);
                isLit[now, column] = own != Vector3.Zero;
            }
            for (var column = 0; column < Columns && row > first; column++)
                if (isLit[before, column] || isLit[now, column] || isLit[now, column + 1] || isLit[before, column + 1])
                    builder.Quad(corners[before, column], corners[now, column], corners[now, column + 1], corners[before, column + 1]);
        }
        return builder;
    }

    /// <summary>Returns the factor by which the lamps brighten a point of the road.</summary>
    static Vector3 LightAt(RoadLine line, (int Sample, float Beside)[] lamps, int sample, float beside)
    {
        var light = Vector3.One;
        foreach (var lamp in lamps)
        {
            var away = new Vector2((sample - lamp.Sample) * line.SampleLength / ReachAlong, (beside - lamp.Beside) / ReachBeside);
            var one = Vector3.One + Strength * MathF.Pow(MathF.Max(1f - away.LengthSquared(), 0f), Steepness);
            light *= one * one;
        }
        return light;
    }
}
