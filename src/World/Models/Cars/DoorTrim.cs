using System.Numerics;

namespace ZarnWorld;

/// <summary>The inner side of a front door: upholstery, an armrest with a handle, and the back of the window's pane.</summary>
static class DoorTrim
{
    /// <summary>Opacity of the pane seen from inside, as a share of that from outside. The driver looks through it all the time.</summary>
    const float PaneOpacity = 0.3f;

    /// <summary>Height of the armrest as a share of the door's height below the window.</summary>
    const float ArmrestHeight = 0.6f;

    /// <summary>How much brighter the lining is than inside the car. An open door faces away from the light, and would look black.</summary>
    const float LiningBrightness = 2f;

    /// <summary>Share of white in the upholstery, so that dark fabrics don't look black either.</summary>
    const float FabricWhite = 0.25f;

    /// <summary>Covers the upper part of the lining with the fabric of the seats.</summary>
    public static void Upholster(Skin door, CarShape shape)
    {
        const float margin = 0.08f;
        var (front, rear) = (shape.Data.Doors[0][0] - margin, shape.Data.Doors[0][1] + margin);
        door.CutOutline(
            static t => t.Finish == (byte)Finish.Interior,
            static v => new(v.Position.Z, v.Position.Y),
            [
                new(rear, HeightAt(shape, rear, ArmrestHeight)),
                new(front, HeightAt(shape, front, ArmrestHeight)),
                new(front, shape.Shoulder(front) - margin),
                new(rear, shape.Shoulder(rear) - margin),
            ],
            static t => t with { Finish = (byte)Finish.Seat }
        );
    }

    /// <summary>Adds the back of the pane, which would otherwise only be visible from outside.</summary>
    public static void AddPane(Skin door)
    {
        const float thickness = 0.006f;
        door.AddLining(static t => t.Finish == (byte)Finish.Glass, thickness, static t => t with { Zone = (byte)Zone.Inside });
    }

    /// <summary>Returns the color that a triangle's material is multiplied by.</summary>
    public static Color TintOf(SkinTriangle triangle, CarData data) =>
        (Finish)triangle.Finish switch
        {
            Finish.Seat => FabricOf(data),
            Finish.Interior => Color.White * LiningBrightness,
            Finish.Glass when triangle.Zone == (byte)Zone.Inside => Color.White with { A = PaneOpacity },
            _ => Color.White,
        };

    /// <param name="thickness">Distance between the door's outer side and its lining, in meters.</param>
    public static void AddArmrest(MeshBuilder builder, Skin body, CarShape shape, float thickness, float side)
    {
        const float width = 0.06f;
        var (front, rear) = (shape.Data.Doors[0][0], shape.Data.Doors[0][1]);
        var z = float.Lerp(rear, front, 0.45f);
        var y = HeightAt(shape, z, ArmrestHeight);
        if (body.Hit(new(2f, y, z), -Vector3.UnitX) is not { } outside)
            return;
        var x = outside.Position.X - thickness - width / 2f;
        var length = 0.5f * (front - rear);
        builder.Slot(nameof(Finish.Seat)).Color = FabricOf(shape.Data);
        builder.TaperedBox(new(side * x, y, z), new(width, 0.05f, length), new(0.9f, 0.96f));
        builder.Color = Color.White;
        builder.Slot(nameof(Finish.Trim)).Box(new(side * x, y + 0.09f, z + length / 2f), new(0.03f, 0.03f, 0.12f));
    }

    static Color FabricOf(CarData data) => Color.Lerp(Color.Parse(data.Seats.Color), Color.White, FabricWhite);

    /// <param name="share">0 at the lower edge of the body, 1 below the window.</param>
    static float HeightAt(CarShape shape, float z, float share) => float.Lerp(shape.Floor(z), shape.Shoulder(z), share);
}
