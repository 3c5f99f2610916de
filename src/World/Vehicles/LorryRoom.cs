using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Interior of the truck: boards between steel ribs, freight on racks, old tires for cars that come in too fast, and behind them a step for
/// a character to stand on. Nothing here has a collider.
/// </summary>
static class LorryRoom
{
    public const string Lining = "Lorry's lining";
    public const string Tubes = "Lorry's tubes";
    public const string Slits = "Lorry's slits";

    /// <summary>Distance between two ribs, in meters.</summary>
    const float Bay = 1.8f;

    const float Half = CarLorry.Width / 2f;
    const float Floor = CarLorry.Floor;
    const float Top = CarLorry.Floor + CarLorry.Height;
    const float Length = CarLorry.Length + CarLorry.StepDepth;

    /// <summary>Height of the racks above the floor, in meters. They are higher than a car's roof.</summary>
    const float RackUp = 2.12f;

    /// <summary>Depth of the racks, in meters.</summary>
    const float RackDepth = 0.46f;

    static readonly Color Board = new(0.66f, 0.5f, 0.34f);
    static readonly Color Steel = new(0.5f, 0.52f, 0.55f);
    static readonly Color Dark = new(0.16f, 0.16f, 0.17f);
    static readonly Color Strap = new(0.95f, 0.42f, 0.08f);
    static readonly Color Yellow = new(0.95f, 0.74f, 0.15f);
    static readonly Color Blanket = new(0.26f, 0.36f, 0.48f);
    static readonly Color[] crates = [new(0.6f, 0.44f, 0.26f), new(0.3f, 0.4f, 0.3f), new(0.72f, 0.54f, 0.35f), new(0.5f, 0.16f, 0.13f)];

    public static void Build(Transform lorry)
    {
        var look = new MeshBuilder(Lining);
        foreach (var side in (float[])[-1f, 1f])
        {
            Wall(look, side);
            Rack(look, side);
        }
        Ground(look);
        Front(look);
        Ceiling(look);
        Show(look, "Room", lorry);
    }

    /// <summary>Builds a lamp that hangs down from its cord.</summary>
    public static void BuildLamp(Transform cord)
    {
        const float length = 0.5f;
        var look = new MeshBuilder("Paint") { Color = Dark };
        look.Rod(default, new(0f, -length, 0f), 0.012f, 0.012f);
        look.Color = new(0.2f, 0.32f, 0.26f);
        look.TaperedBox(new(0f, -length - 0.03f, 0f), new(0.36f, 0.12f, 0.36f), new(0.3f));
        look.Slot("Warm glow").Color = Color.White;
        look.Pod(new(0f, -length - 0.1f, 0f), new(0.12f, 0.14f, 0.12f), 2f, 8, 5);
        Show(look, "Lamp", cord);
    }

    static void Show(MeshBuilder look, string name, Transform parent)
    {
        var (mesh, slots) = look.Build(name);
        new SceneObject(name, parent).AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterials, r.CastsShadow) = (mesh, [.. slots.Select(SceneryMaterials.For)], false)
        );
    }

    static void Wall(MeshBuilder look, float side)
    {
        const int boards = 6;
        const float high = CarLorry.Height / boards;
        var face = side * (Half - 0.015f);
        for (var i = 0; i < boards; i++)
        {
            look.Slot(Lining).Color = Board * (1f - 0.05f * (i * 5 % 3));
            look.Box(new(face, Floor + (i + 0.5f) * high, Length / 2f), new(0.03f, high - 0.02f, Length));
        }
        for (var z = 0.15f; z < Length; z += Bay)
        {
            look.Slot(Lining).Color = Steel;
            look.Box(new(side * (Half - 0.045f), (Floor + Top) / 2f, z), new(0.09f, CarLorry.Height, 0.11f));
            // A slit between two boards that don't quite meet.
            look.Slot(Slits).Color = Color.White;
            if (z + Bay < Length)
                look.Box(new(side * (Half - 0.032f), Floor + 3f * high, z + Bay / 2f), new(0.012f, 0.035f, Bay - 0.3f));
        }
        look.Slot(Lining).Color = Steel * 0.8f;
        look.Box(new(side * (Half - 0.05f), Floor + 0.8f, Length / 2f), new(0.05f, 0.09f, Length - 0.2f));
        // Unused straps hang from the rail.
        look.Color = Strap;
        for (var z = 1.9f; z < CarLorry.Length - 1f; z += 2f * Bay)
        {
            look.Box(new(side * (Half - 0.085f), Floor + 0.47f, z), new(0.012f, 0.62f, 0.05f));
            look.Box(new(side * (Half - 0.085f), Floor + 0.56f, z + 0.16f), new(0.012f, 0.44f, 0.05f));
            look.Box(new(side * (Half - 0.085f), Floor + 0.17f, z + 0.08f), new(0.03f, 0.08f, 0.14f));
        }
    }

    /// <summary>Builds a freight rack above the car's roof.</summary>
    static void Rack(MeshBuilder look, float side)
    {
        const float from = 2.4f;
        const float to = CarLorry.Length - 0.6f;
        var x = side * (Half - RackDepth / 2f);
        look.Slot(Lining).Color = Steel * 0.9f;
        look.Box(new(x, Floor + RackUp, (from + to) / 2f), new(RackDepth, 0.05f, to - from));
        look.Box(new(side * (Half - RackDepth), Floor + RackUp + 0.08f, (from + to) / 2f), new(0.03f, 0.1f, to - from));
        var z = from + 0.2f;
        for (var i = side > 0f ? 2 : 0; z < to - 1f; i++)
        {
            var (length, high) = (0.5f + i * 7 % 5 * 0.14f, 0.3f + i * 3 % 4 * 0.09f);
            var middle = new Vector3(x, Floor + RackUp + 0.03f + high / 2f, z + length / 2f);
            look.Color = i % 5 == 3 ? Blanket : crates[i % crates.Length];
            if (i % 5 == 3)
                look.Pod(middle, new(RackDepth - 0.04f, high, length), 5f, 8, 4);
            else
                look.Box(middle, new(RackDepth - 0.07f, high, length));
            // A strap around it.
            look.Color = i % 2 == 0 ? Strap : Dark;
            look.Box(middle, new(RackDepth - 0.05f, high + 0.016f, 0.05f));
            z += length + 0.08f + i % 3 * 0.22f;
        }
    }

    static void Ground(MeshBuilder look)
    {
        look.Slot(Lining).Color = new(0.3f, 0.29f, 0.28f);
        look.Box(new(0f, Floor + 0.004f, CarLorry.Length / 2f), new(CarLorry.Width, 0.008f, CarLorry.Length));
        foreach (var side in (float[])[-1f, 1f])
        {
            // Tracks for the wheels.
            look.Color = Dark;
            look.Box(new(side * 0.78f, Floor + 0.008f, CarLorry.Length / 2f), new(0.36f, 0.008f, CarLorry.Length - 0.8f));
            look.Color = Yellow;
            look.Box(new(side * 1.34f, Floor + 0.008f, CarLorry.Length / 2f), new(0.07f, 0.01f, CarLorry.Length - 0.8f));
        }
    }

    static void Front(MeshBuilder look)
    {
        const float radius = 0.33f;
        const float hole = 0.17f;
        const float thick = 0.12f;
        const int across = 5;
        look.Slot(Lining).Color = Board * 0.85f;
        look.Box(new(0f, (Floor + Top) / 2f, Length - 0.02f), new(CarLorry.Width, CarLorry.Height, 0.04f));
        look.Color = Steel * 0.7f;
        look.Box(
            new(0f, Floor + CarLorry.StepUp / 2f, CarLorry.Length + CarLorry.StepDepth / 2f),
            new(CarLorry.Width, CarLorry.StepUp, CarLorry.StepDepth)
        );
        for (var row = 0; row < 2; row++)
        for (var i = 0; i < across - row; i++)
        {
            look.Place =
                Matrix4x4.CreateRotationY(MathF.PI / 2f)
                * Matrix4x4.CreateTranslation(
                    (i - (across - row - 1) / 2f) * 2.02f * radius,
                    Floor + radius + row * 1.74f * radius,
                    CarLorry.Length - 0.15f
                );
            look.Color = Dark * (1f + 0.25f * ((i + row) % 2));
            look.Lathe(
                [
                    new(thick, hole),
                    new(thick, radius - 0.05f),
                    new(0.6f * thick, radius),
                    new(-0.6f * thick, radius),
                    new(-thick, radius - 0.05f),
                    new(-thick, hole),
                    new(thick, hole),
                ],
                18
            );
        }
        look.Place = Matrix4x4.Identity;
    }

    static void Ceiling(MeshBuilder look)
    {
        look.Slot(Lining).Color = new(0.8f, 0.8f, 0.78f);
        look.Box(new(0f, Top - 0.02f, Length / 2f), new(CarLorry.Width, 0.04f, Length));
        look.Color = Steel;
        for (var z = 0.15f; z < Length; z += Bay)
            look.Box(new(0f, Top - 0.07f, z), new(CarLorry.Width, 0.1f, 0.09f));
        look.Slot(Tubes).Color = Color.White;
        foreach (var side in (float[])[-1f, 1f])
            for (var z = 0.15f + Bay / 2f; z < Length; z += Bay)
                look.Box(new(side * 0.62f, Top - 0.07f, z), new(0.1f, 0.06f, Bay - 0.5f));
    }
}
