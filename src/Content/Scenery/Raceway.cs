/*
 * Builds the stand, pits, tents, boards and flags of a race from boxes and single faces. Stand and
 * pits exist once; tents, boards and flags come in one variant per entry of Paints, and each is
 * built on first use and then shared. Faces show from one side, so cloth and roofs are added
 * twice, the second time with the corners in reverse. The builder's colour, slot and placement
 * hold until changed, so parts must be added after the settings they need. Tents and flags get no
 * solid box.
 */
using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>What belongs to a race: stands, pits, tents, boards and flags. All look to −z.</summary>
static class Raceway
{
    static readonly Color Steel = new(0.5f, 0.52f, 0.55f), White = new(0.9f, 0.9f, 0.88f), Dark = new(0.16f, 0.17f, 0.19f);
    static readonly Color[] Paints = [new(0.85f, 0.3f, 0.12f), new(0.12f, 0.42f, 0.66f), new(0.95f, 0.74f, 0.15f), new(0.14f, 0.5f, 0.34f), new(0.62f, 0.14f, 0.3f)];

    static readonly Lazy<SceneryModel> stand = new(MakeStand), pits = new(MakePits);
    static readonly Lazy<SceneryModel[]> tents = new(() => [.. Paints.Select(MakeTent)]), boards = new(() => [.. Enumerable.Range(0, Paints.Length).Select(MakeBoard)]), flags = new(() => [.. Paints.Select(MakeFlag)]);

    /// <summary>Twelve metres along x: rows of seats under a roof.</summary>
    public static SceneryModel Stand => stand.Value;
    /// <summary>Six metres along x: a garage with a glazed floor above it.</summary>
    public static SceneryModel Pits => pits.Value;
    public static SceneryModel[] Tents => tents.Value;
    /// <summary>Four metres along x.</summary>
    public static SceneryModel[] Boards => boards.Value;
    public static SceneryModel[] Flags => flags.Value;

    static SceneryModel MakeStand()
    {
        const int rows = 9;
        const float width = 12f, step = 0.85f, rise = 0.48f, first = 1.3f;
        var builder = new MeshBuilder("Paint");
        for (var row = 0; row < rows; row++)
        {
            // Each row lies 0.85 m further back and 0.48 m higher: the first step is at 1.3 m, the
            // ninth at 5.14 m.
            var (z, top) = (row * step, first + row * rise);
            builder.Color = new(0.66f, 0.66f, 0.65f);
            // A row is one block from 0.8 m below ground up to its step, so nothing is open
            // underneath.
            builder.Box(new(0f, top / 2f - 0.4f, z), new(width, top + 0.8f, step));
            // Seats in blocks of colour, with a stair in the middle.
            builder.Color = Paints[(row / 3 + 1) % 3] * 0.95f;
            // Seats 5.1 m wide, centred 3.25 m to either side, leave 1.4 m free for the stair.
            foreach (var side in (float[])[-1f, 1f])
            {
                builder.Box(new(side * 3.25f, top + 0.22f, z + 0.1f), new(5.1f, 0.07f, 0.4f));
                builder.Box(new(side * 3.25f, top + 0.42f, z + 0.3f), new(5.1f, 0.42f, 0.06f));
            }
        }
        var (back, high) = (rows * step, first + rows * rise);
        builder.Color = White;
        builder.Box(new(0f, high / 2f + 0.2f, back - 0.3f), new(width, high + 2f, 0.25f));
        builder.Color = Steel;
        foreach (var x in (float[])[-width / 2f + 0.2f, width / 2f - 0.2f])
        {
            builder.Box(new(x, high / 2f + 1.6f, back - 0.5f), new(0.28f, high + 4f, 0.28f));
            builder.Tube([new(x, high + 2.6f, back - 0.5f), new(x, high + 3.9f, 0.3f)], 0.09f, 5);
        }
        builder.Box(new(0f, first + 0.62f, -0.42f), new(width, 0.08f, 0.06f));
        builder.Color = White;
        builder.Face(new(-width / 2f, high + 4.1f, -0.9f), new(-width / 2f, high + 3.3f, back + 0.3f), new(width / 2f, high + 3.3f, back + 0.3f), new(width / 2f, high + 4.1f, -0.9f));
        // The underside of the roof, 0.15 m lower and with its corners reversed. The board added
        // next covers the gap between the two along the front.
        builder.Face(new(width / 2f, high + 3.95f, -0.9f), new(width / 2f, high + 3.15f, back + 0.3f), new(-width / 2f, high + 3.15f, back + 0.3f), new(-width / 2f, high + 3.95f, -0.9f));
        builder.Color = Paints[0];
        builder.Box(new(0f, high + 4.02f, -0.9f), new(width, 0.5f, 0.12f));
        // One box as high as the last step stands for all the rows, so the front is solid to that
        // height too.
        return SceneryModel.From("Stand", builder, new(new(0f, high / 2f, back / 2f - 0.4f), new(width, high, back)));
    }

    static SceneryModel MakePits()
    {
        const float width = 6f, depth = 9f, floor = 3.8f, height = 7.2f;
        var builder = new MeshBuilder("Paint") { Color = White };
        // Fills the full 6 m along x, so that copies set 6 m apart join into one building. The
        // front wall is at z = 0, not half the depth before it.
        builder.Box(new(0f, height / 2f - 0.4f, depth / 2f), new(width, height + 0.8f, depth));
        builder.Color = Dark;
        builder.Box(new(0f, 1.55f, 0f), new(4.9f, 3.1f, 0.08f));
        builder.Color = new(0.62f, 0.63f, 0.65f);
        // The slats cover the opening from about 2.1 to 3.06 m with 3 cm between them, like a
        // shutter that is mostly rolled up.
        for (var slat = 0; slat < 4; slat++) builder.Box(new(0f, 2.2f + slat * 0.25f, -0.05f), new(4.9f, 0.22f, 0.05f));
        builder.Color = Paints[1];
        builder.Box(new(0f, floor - 0.25f, -0.25f), new(width, 0.5f, 0.6f));
        builder.Color = Steel;
        // Reaches from the back wall to 1.6 m in front of the front wall, over the rail and the
        // ledge.
        builder.Box(new(0f, height + 0.15f, depth / 2f - 0.8f), new(width, 0.3f, depth + 1.6f));
        builder.Box(new(0f, floor + 0.95f, -0.5f), new(width, 0.06f, 0.06f));
        builder.Slot("Windows").Color = Color.White;
        builder.Box(new(0f, floor + 1.6f, -0.01f), new(width - 0.5f, 2.2f, 0.08f));
        return SceneryModel.From("Pits", builder, new(new(0f, height / 2f, depth / 2f), new(width, height, depth)));
    }

    static SceneryModel MakeTent(Color color)
    {
        const float half = 2.4f, eaves = 2.3f, top = 3.9f;
        var builder = new MeshBuilder("Paint") { Color = Steel };
        // The posts come before the loop that turns `Place`; added after it, they would be turned
        // as well.
        foreach (var x in (float[])[-half, half])
            foreach (var z in (float[])[-half, half]) builder.Box(new(x, eaves / 2f - 0.1f, z), new(0.07f, eaves + 0.2f, 0.07f));
        for (var side = 0; side < 4; side++)
        {
            // One side of the tent is described, the one towards −z, and turned by quarter turns
            // for the other three. The last turn stays set, so anything added after the loop would
            // be turned too.
            builder.Place = Matrix4x4.CreateRotationY(side * MathF.PI / 2f);
            builder.Color = side % 2 == 0 ? color : White;
            const float over = half + 0.1f;
            builder.Face(new(-over, eaves, -over), new(0f, top, 0f), new(over, eaves, -over));
            builder.Face(new(over, eaves, -over), new(0f, top, 0f), new(-over, eaves, -over));
            builder.Color = color;
            builder.Box(new(0f, eaves - 0.14f, -over), new(over * 2f, 0.32f, 0.02f));
        }
        return SceneryModel.From("Tent", builder);
    }

    /// <summary>Bands, discs and arrows in two colours: marks of makers that nobody knows.</summary>
    static SceneryModel MakeBoard(int variant)
    {
        // The two colours differ in each variant: even ones take white, while 1 takes paint 3 and
        // 3 takes paint 0.
        var (main, other) = (Paints[variant], variant % 2 == 0 ? White : Paints[(variant + 2) % Paints.Length]);
        var builder = new MeshBuilder("Paint") { Color = main };
        builder.Box(new(0f, 1.45f, 0f), new(3.96f, 1.1f, 0.08f));
        builder.Color = Steel;
        foreach (var x in (float[])[-1.6f, 1.6f]) builder.Box(new(x, 0.75f, 0.08f), new(0.08f, 2.3f, 0.08f));
        builder.Color = other;
        // The board's face lies at -0.04, so the marks float 6 mm before it and do not flicker
        // against it.
        const float front = -0.046f;
        // The remainder picks the pattern: variants 0 and 3 get a disc beside upright bars, 1 and
        // 4 slanted bars, 2 upright bars alone.
        if (variant % 3 == 0) builder.Disc(new(-1.3f, 1.45f, front), Vector3.UnitY, Vector3.UnitX, 0.36f, 16);
        for (var i = 0; i < 5; i++)
        {
            var x = -0.7f + i * 0.48f;
            // Even leaning, the last bar ends at 1.87 m, inside the board's half width of 1.98 m.
            var lean = variant % 3 == 1 ? 0.35f : 0f;
            builder.Face(new(x, 1.15f, front), new(x + lean, 1.75f, front), new(x + 0.3f + lean, 1.75f, front), new(x + 0.3f, 1.15f, front));
        }
        return SceneryModel.From("Board", builder, new(new(0f, 1f, 0f), new(4f, 2f, 0.1f)));
    }

    static SceneryModel MakeFlag(Color color)
    {
        const int waves = 6;
        var builder = new MeshBuilder("Paint") { Color = White };
        builder.Box(new(0f, 3.8f, 0f), new(0.08f, 8f, 0.08f));
        for (var i = 0; i < waves; i++)
        {
            builder.Color = color * (0.85f + 0.15f * MathF.Cos(i * 1.6f));
            // Corner 0 touches the pole, whose half width is 0.04 m. From there the cloth waves
            // along z and sinks 5 cm per strip, 30 cm at the end. Neighbouring strips use the same
            // corners, so the cloth has no gaps.
            Vector3 At(int at, float up) => new(0.04f + at * 0.34f, up - at * 0.05f, 0.16f * MathF.Sin(at * 1.6f));
            builder.Face(At(i, 6.4f), At(i, 7.7f), At(i + 1, 7.7f), At(i + 1, 6.4f));
            builder.Face(At(i + 1, 6.4f), At(i + 1, 7.7f), At(i, 7.7f), At(i, 6.4f));
        }
        return SceneryModel.From("Flag", builder);
    }
}
