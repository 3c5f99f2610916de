/*
 * Builds the garage hall in one pass, inside the constructor that Build calls. Nearly all geometry
 * is collected in the shared Interior "room", and Finish then turns it into an object under Root.
 * The lights must come first, because later steps ask the room how bright a spot is. The floor and
 * the colliders are added separately after Finish. Positions across the hall derive from MiddleOf,
 * so cars, lines, lights and furniture stay aligned if the bay constants change.
 */
using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// The player's garage: five cars side by side under light strips, on a reflective floor. The side toward +z is kept clear for the camera.
/// </summary>
public sealed class GarageHall
{
    public const int BayCount = 5;
    const float BayWidth = 4.6f;
    /// <summary>
    /// Five bays of 4.6 m plus 3 m make 26 m, which leaves 1.5 m between the outer bays and the
    /// side walls.
    /// </summary>
    const float Width = BayWidth * BayCount + 3f;
    const float Depth = 17f;
    const float Height = 5.2f;

    /// <summary>Heading of the cars, in degrees: turned slightly, to show more of them.</summary>
    public const float CarHeading = 24f;

    static readonly Color Plaster = new(0.56f, 0.57f, 0.61f);
    static readonly Color Dark = new(0.17f, 0.18f, 0.21f);
    static readonly Color Accent = new(0.80f, 0.34f, 0.08f);
    static readonly Color Steel = new(0.37f, 0.39f, 0.43f);
    static readonly Color Chrome = new(0.82f, 0.84f, 0.88f);
    static readonly Color Board = new(0.26f, 0.3f, 0.36f);

    readonly Interior room = new();

    GarageHall(Transform? parent)
    {
        Root = new SceneObject("Garage hall", parent);
        HangLights();
        BuildShell();
        for (var i = 0; i < BayCount; i++)
            MarkBay(i);
        FurnishBackWall();
        // Everything that draws into the room's mesh has to run before this call.
        room.Finish("Hall", Root.Transform);
        room.Floor(Root.Transform, new(Width, Depth), new(0.25f, 0.26f, 0.285f));
        AddWalls();
    }

    /// <summary>Builds the hall. Lighting and fog are up to the caller: <see cref="TimeOfDay.Indoors"/> suits it.</summary>
    public static GarageHall Build(Transform? parent = null) => new(parent);

    public SceneObject Root { get; }

    /// <summary>Returns the position of a car's origin. The bays are counted from the left, as seen by the camera.</summary>
    public static Vector3 PositionOf(int bay) => new(MiddleOf(bay), 0f, 0f);

    /// <summary>
    /// Bay 0 is at x 9.2, bay 2 at 0 and bay 4 at -9.2. The camera looks from +z toward -z, so +x
    /// is on its left and the numbers run from left to right.
    /// </summary>
    static float MiddleOf(int bay) => ((BayCount - 1) / 2f - bay) * BayWidth;

    void HangLights()
    {
        // Four strips form a rectangle of 2.2 by 6.6 m above each car.
        for (var i = 0; i < BayCount; i++)
        {
            var x = MiddleOf(i);
            foreach (var aside in (float[])[-1.1f, 1.1f])
                room.AddLightStrip(new(x + aside, Height - 0.45f, -3.2f), new(x + aside, Height - 0.45f, 3.4f));
            foreach (var z in (float[])[-3.2f, 3.4f])
                room.AddLightStrip(new(x - 1.1f, Height - 0.45f, z), new(x + 1.1f, Height - 0.45f, z));
        }
        // One more strip than there are bays, because the strips stand on the borders: x runs from
        // 11.5 to -11.5. They are 0.3 m from the back wall, 2 cm in front of the pillars that
        // BuildShell puts at the same places.
        for (var i = 0; i <= BayCount; i++)
            room.AddLightStrip(
                new(MiddleOf(i) + BayWidth / 2f, 0.5f, -Depth / 2f + 0.3f),
                new(MiddleOf(i) + BayWidth / 2f, Height - 0.7f, -Depth / 2f + 0.3f),
                0.07f,
                "Warm glow"
            );
    }

    void BuildShell()
    {
        var (x, z) = (Width / 2f, Depth / 2f);
        // A panel is a corner and two edges. In all five, the cross product of the second edge
        // with the first points into the room, so keep the order of the edges when you change one.
        room.Panel("Concrete", Plaster, new(x, 0f, -z), new(-Width, 0f, 0f), new(0f, Height, 0f));
        room.Panel("Concrete", Plaster, new(-x, 0f, z), new(Width, 0f, 0f), new(0f, Height, 0f));
        room.Panel("Concrete", Plaster, new(x, 0f, z), new(0f, 0f, -Depth), new(0f, Height, 0f));
        room.Panel("Concrete", Plaster, new(-x, 0f, -z), new(0f, 0f, Depth), new(0f, Height, 0f));
        room.Panel("Paint", Dark, new(-x, Height, -z), new(0f, 0f, Depth), new(Width, 0f, 0f));
        for (var i = 0; i <= BayCount; i++)
        {
            var at = MiddleOf(i) + BayWidth / 2f;
            room.Box("Paint", Dark, new(at, Height - 0.16f, 0f), new(0.22f, 0.32f, Depth));
            room.Box("Paint", Dark, new(at, Height / 2f, -z + 0.14f), new(0.42f, Height, 0.28f));
        }
        foreach (var beam in (float[])[-5f, 0f, 5f])
            room.Box("Paint", Dark, new(0f, Height - 0.1f, beam), new(Width, 0.2f, 0.14f));
        room.Box("Paint", Accent, new(0f, 1.18f, -z + 0.02f), new(Width, 0.1f, 0.04f));
    }

    /// <summary>Adds colliders that keep the camera inside.</summary>
    void AddWalls()
    {
        const float thickness = 1f;
        var walls = new SceneObject("Walls", Root.Transform);
        foreach (var side in (float[])[-1f, 1f])
        {
            // Half the thickness is added to the offset, so the inner face lies exactly on the
            // visible wall: the side box is centered at x 13.5 and starts at 13.
            Add(new(side * (Width + thickness) / 2f, Height / 2f, 0f), new(thickness, Height, Depth));
            Add(new(0f, Height / 2f, side * (Depth + thickness) / 2f), new(Width, Height, thickness));
        }
        Add(new(0f, Height + thickness / 2f, 0f), new(Width, thickness, Depth));

        void Add(Vector3 center, Vector3 size) => walls.AddComponent<BoxCollider>(b => (b.Center, b.Size) = (center, size));
    }

    /// <summary>Paints a line on each side of a bay, and an orange stripe across its end at the back wall.</summary>
    void MarkBay(int bay)
    {
        const float line = 0.07f;
        const float front = 3.4f;
        const float back = -3.3f;
        // Lines end 0.25 m inside the bay's border, which leaves 0.5 m between the lines of
        // neighboring bays.
        const float half = BayWidth / 2f - 0.25f;
        var x = MiddleOf(bay);
        room.Mesh.Slot("Paint").Color = new(0.75f, 0.75f, 0.74f);
        Strip(x - half, x - half + line, back, front);
        Strip(x + half - line, x + half, back, front);
        room.Mesh.Color = Accent;
        Strip(x - half, x + half, back - 0.2f, back);

        void Strip(float left, float right, float near, float far)
        {
            // 4 mm above the floor, so that paint and floor don't flicker through each other.
            const float up = 0.004f;
            // The corner order sets which way the face looks. Callers must pass left below right
            // and near below far, as swapping one pair would turn the face over.
            room.Mesh.Face(new(left, up, near), new(left, up, far), new(right, up, far), new(right, up, near));
        }
    }

    void FurnishBackWall()
    {
        const float wall = -Depth / 2f;
        for (var bay = 0; bay < BayCount; bay++)
        {
            var x = MiddleOf(bay);
            // With five bays, tools go behind 0 and 3, doors behind 1 and 4, and the shelf behind
            // 2.
            switch (bay % 3)
            {
                case 0:
                    ToolWall(x, wall);
                    break;
                case 1:
                    RollerDoor(x, wall);
                    break;
                default:
                    TireShelf(x, wall);
                    break;
            }
        }
    }

    /// <summary>A workbench with drawers, and wrenches sorted by size above it.</summary>
    void ToolWall(float x, float wall)
    {
        room.Box("Paint", Accent * 0.8f, new(x, 0.45f, wall + 0.4f), new(3.2f, 0.8f, 0.6f));
        room.Box("Paint", Steel, new(x, 0.89f, wall + 0.42f), new(3.4f, 0.07f, 0.7f));
        // Four columns by three rows: drawer 6 is in column 2 (6 % 4) and row 1 (6 / 4, whole
        // division), so at x + 0.4 and y 0.48.
        for (var drawer = 0; drawer < 12; drawer++)
            room.Box("Paint", Dark, new(x - 1.2f + drawer % 4 * 0.8f, 0.25f + drawer / 4 * 0.23f, wall + 0.71f), new(0.7f, 0.02f, 0.02f));
        room.Box("Paint", Board, new(x, 1.95f, wall + 0.04f), new(3.2f, 1.3f, 0.06f));
        for (var tool = 0; tool < 13; tool++)
        {
            // Lengths grow from 0.25 to 0.67 m. The center is lowered by half the length, so all
            // the tops line up at y 2.4, where the heads are.
            var length = 0.25f + tool * 0.035f;
            room.Box("Paint", Chrome, new(x - 1.35f + tool * 0.225f, 2.4f - length / 2f, wall + 0.09f), new(0.035f, length, 0.02f));
            room.Box("Paint", Chrome, new(x - 1.35f + tool * 0.225f, 2.4f, wall + 0.09f), new(0.075f, 0.07f, 0.025f));
        }
    }

    void RollerDoor(float x, float wall)
    {
        const float width = 3.6f;
        const float height = 3.5f;
        // Slats are 0.25 m high. Odd ones are darker and 12 mm further out, which makes the joints
        // visible.
        for (var slat = 0; slat < 14; slat++)
            room.Box(
                "Paint",
                Steel * (slat % 2 == 0 ? 0.82f : 0.74f),
                new(x, (slat + 0.5f) * height / 14f, wall + 0.05f + slat % 2 * 0.012f),
                new(width, height / 14f, 0.06f)
            );
        room.Box("Paint", Dark, new(x, height + 0.18f, wall + 0.2f), new(width + 0.3f, 0.36f, 0.4f));
        foreach (var side in (float[])[-1f, 1f])
            room.Box("Paint", Accent, new(x + side * (width / 2f + 0.07f), height / 2f, wall + 0.08f), new(0.14f, height, 0.16f));
    }

    void TireShelf(float x, float wall)
    {
        const float radius = 0.33f;
        const float thickness = 0.24f;
        for (var level = 0; level < 3; level++)
        {
            var foot = 0.25f + level * 0.95f;
            foreach (var z in (float[])[0.15f, 0.6f])
                room.Box("Paint", Accent, new(x, foot, wall + z), new(3.4f, 0.06f, 0.05f));
            for (var tire = 0; tire < 11; tire++)
            {
                // The tires go straight into the mesh, so their light is worked into the color
                // here. It is sampled once per level, 1 m from the wall at the shelf's middle, so
                // the tires of a level look alike. The 0.5 keeps them from going black.
                room.Mesh.Slot("Paint").Color =
                    new Color(0.17f, 0.17f, 0.175f) * (0.5f + room.LightAt(new(x, foot, wall + 1f), Vector3.UnitZ));
                // Tires are 0.24 m thick and 0.29 m apart, so 5 cm stays free between them, from x
                // - 1.45 to x + 1.45.
                room.Mesh.Place = Matrix4x4.CreateTranslation(x - 1.45f + tire * 0.29f, foot + radius + 0.02f, wall + 0.4f);
                // The profile pairs a position along the axle with a radius. It returns to its
                // first point, which closes the tire around a hole of 0.2 m radius.
                room.Mesh.Lathe(
                    [
                        new(-thickness / 2f, 0.2f),
                        new(-thickness / 2f, radius * 0.9f),
                        new(-thickness / 2f + 0.04f, radius),
                        new(thickness / 2f - 0.04f, radius),
                        new(thickness / 2f, radius * 0.9f),
                        new(thickness / 2f, 0.2f),
                        new(-thickness / 2f, 0.2f),
                    ],
                    14
                );
                // Place stays in force until it is changed, so without this reset later geometry
                // would be shifted to the last tire.
                room.Mesh.Place = Matrix4x4.Identity;
            }
        }
        foreach (var side in (float[])[-1.72f, 1.72f])
            room.Box("Paint", Dark, new(x + side, 1.5f, wall + 0.38f), new(0.06f, 3f, 0.6f));
    }
}
