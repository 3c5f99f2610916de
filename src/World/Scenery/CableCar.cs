using System.Numerics;

namespace ZarnWorld;

/// <summary>A cable car: cabins that hang from a cable and keep going up and down a mountain.</summary>
public sealed class CableCar : Component
{
    const float High = 13f;
    const float HalfGauge = 2.6f;
    const float MetersPerSecond = 5f;
    const int CabinCount = 10;

    static readonly Color Steel = new(0.45f, 0.47f, 0.5f);
    static readonly Color Red = new(0.78f, 0.16f, 0.12f);

    /// <summary>Points where the cable rests on the pylons, in uphill order.</summary>
    [Authored]
    public Vector3[] CablePoints = [];

    [Authored]
    public Transform[] Cabins = [];

    [Runtime]
    float progress;

    /// <param name="pylons">Number of pylons, including those at both ends.</param>
    public static void Build(Transform parent, Terrain terrain, Vector2 from, Vector2 to, int pylons)
    {
        var feet = new Vector3[pylons];
        for (var i = 0; i < pylons; i++)
        {
            var at = Vector2.Lerp(from, to, i / (pylons - 1f));
            // Move a pylon along the line if it would stand on a road.
            for (var step = 0; step < 8 && terrain.DistanceToRoad(at.X, at.Y) < 7f; step++)
                at += Vector2.Normalize(to - from) * 3f;
            feet[i] = new(at.X, terrain.HeightAt(at.X, at.Y), at.Y);
        }
        Build(parent, feet);
    }

    /// <param name="feet">Positions of the pylons, in uphill order and in a straight line.</param>
    public static void Build(Transform parent, ReadOnlySpan<Vector3> feet)
    {
        var (pylons, line) = (feet.Length, feet[^1] - feet[0]);
        var cablePoints = new Vector3[pylons];
        var builder = new MeshBuilder("Paint");
        var heading = MathF.Atan2(line.X, line.Z);
        var aside = new Vector3(MathF.Cos(heading), 0f, -MathF.Sin(heading)) * HalfGauge;
        for (var i = 0; i < pylons; i++)
        {
            var foot = feet[i];
            cablePoints[i] = foot + High * Vector3.UnitY;
            builder.Color = Steel;
            builder.Rod(foot - Vector3.UnitY, cablePoints[i], 0.55f, 0.35f);
            builder.Rod(cablePoints[i] - aside * 1.15f, cablePoints[i] + aside * 1.15f, 0.22f, 0.22f);
        }
        builder.Color = Steel * 0.4f;
        for (var i = 0; i + 1 < pylons; i++)
            foreach (var side in (float[])[-1f, 1f])
                builder.Rod(cablePoints[i] + aside * side, cablePoints[i + 1] + aside * side, 0.05f, 0.05f);
        var rope = SceneryModel.From("Rope", builder).Place(parent, default);

        var cabin = MakeCabin();
        var cabins = new Transform[CabinCount];
        for (var i = 0; i < CabinCount; i++)
        {
            cabins[i] = new SceneObject("Cabin", rope.Transform).Transform;
            cabins[i].Rotation = Rotations.FromEuler(0f, heading * 180f / MathF.PI, 0f);
            cabins[i].SceneObject.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (cabin.Mesh, cabin.Materials));
        }
        rope.AddComponent<CableCar>(r => (r.CablePoints, r.Cabins) = (cablePoints, cabins));
    }

    static SceneryModel MakeCabin()
    {
        var builder = new MeshBuilder("Paint") { Color = Steel };
        builder.Rod(new(0f, -2.2f, 0f), new(0f, 0.1f, 0f), 0.08f, 0.08f);
        builder.Color = Red;
        builder.Box(new(0f, -3.9f, 0f), new(2f, 1.1f, 2.6f));
        builder.Color = new(0.9f, 0.9f, 0.88f);
        builder.Box(new(0f, -2.3f, 0f), new(2f, 0.25f, 2.6f));
        builder.Slot("Windows").Color = Color.White;
        builder.Walls(new(-0.95f, -3.4f, -1.25f), new(0.95f, -2.4f, 1.25f));
        return SceneryModel.From("Cabin", builder);
    }

    protected override void OnFrame()
    {
        var spans = CablePoints.Length - 1;
        progress = (progress + MetersPerSecond * Time.Delta / Vector3.Distance(CablePoints[0], CablePoints[^1])) % 2f;
        var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, CablePoints[^1] - CablePoints[0])) * HalfGauge;
        for (var i = 0; i < Cabins.Length; i++)
        {
            // Up on one side, down on the other.
            var position = (progress + 2f * i / Cabins.Length) % 2f;
            var (part, side) = position < 1f ? (position, 1f) : (2f - position, -1f);
            var span = Math.Min((int)(part * spans), spans - 1);
            Cabins[i].Position = Vector3.Lerp(CablePoints[span], CablePoints[span + 1], part * spans - span) + aside * side;
        }
    }
}
