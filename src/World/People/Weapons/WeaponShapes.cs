/*
 * Builds the geometry of held items from code, as one or more named parts. WeaponMeshes calls Of
 * once an item is first needed and builds each part, and WeaponModel places the parts and uses
 * MuzzleOf for the point where shots or light leave. In a MeshBuilder, pieces take the slot and
 * color that were set last, so the order of statements decides how each piece looks. Slab outlines
 * are pairs of z and y, with the thickness across x. Neighboring pieces overlap by a few
 * millimeters to leave no gaps.
 */
using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Shapes of held items, in meters. Z points ahead, y points up, and the origin is the center of the right palm. Outlines are distinct
/// enough to tell items apart at 15 m. No shape or name is that of a real product.
/// </summary>
static class WeaponShapes
{
    static readonly Color Black = Color.Parse("#26282B");
    static readonly Color Gray = Color.Parse("#5A5E63");
    static readonly Color Bare = Color.Parse("#A9AEB4");
    static readonly Color Walnut = Color.Parse("#7A4A2A");
    static readonly Color Sand = Color.Parse("#8C8468");
    static readonly Color Olive = Color.Parse("#525C3C");
    static readonly Color Red = Color.Parse("#C03A26");

    /// <summary>
    /// These points must follow the shapes below. The shotgun's and the rifle's lie exactly at the
    /// end of their barrels (z 0.640 and 0.545), the pistol's 8 mm ahead of its barrel, and the
    /// flashlight's 0.5 mm above its lens. Items without a muzzle get the palm's center.
    /// </summary>
    public static Vector3 MuzzleOf(HeldItem thing) =>
        thing switch
        {
            HeldItem.Pistol => new(0f, 0.064f, 0.150f),
            HeldItem.Shotgun => new(0f, 0.072f, 0.640f),
            HeldItem.Rifle => new(0f, 0.066f, 0.545f),
            HeldItem.Flashlight => new(0f, 0.100f, 0f),
            _ => Vector3.Zero,
        };

    /// <summary>Returns the parts of an item. The fixed part has no name.</summary>
    public static IEnumerable<(string Name, MeshBuilder Shape)> Of(HeldItem thing) =>
        thing switch
        {
            HeldItem.Pistol => Pistol(),
            HeldItem.Machete => [("", Machete())],
            HeldItem.Shotgun => Shotgun(),
            HeldItem.Rifle => Rifle(),
            HeldItem.Grenade => [("", Grenade())],
            HeldItem.Flashlight => [("", Flashlight())],
            HeldItem.Phone => [("", Phone())],
            _ => [("", Radio())],
        };

    static (string, MeshBuilder)[] Pistol()
    {
        var frame = new MeshBuilder("Grip") { Color = Black };
        frame.Slab([new(-0.030f, -0.062f), new(0.014f, -0.068f), new(0.032f, 0.026f), new(-0.014f, 0.036f)], 0f, 0.031f, 0.006f);
        // The top edge at y 0.047 is where the slide's lower edge runs, so the two meet without a
        // gap.
        frame.Slab([new(-0.022f, 0.026f), new(0.126f, 0.030f), new(0.130f, 0.047f), new(-0.030f, 0.047f)], 0f, 0.027f, 0.004f);
        Guard(frame, 0.030f, 0.074f, 0.026f, -0.004f);
        frame.Slot("Steel").Color = Gray;
        frame.Slab([new(0.045f, 0.006f), new(0.051f, 0.008f), new(0.052f, 0.028f), new(0.044f, 0.028f)], 0f, 0.007f, 0.001f);
        // The barrel belongs to the frame, so it stays in place when the slide goes back. It ends
        // at z 0.142, 6 mm ahead of the slide.
        frame.Tube([new(0f, 0.064f, 0.080f), new(0f, 0.064f, 0.142f)], 0.0068f, 10);

        var slide = new MeshBuilder("Steel") { Color = Gray };
        slide.Slab(
            [new(-0.036f, 0.047f), new(0.136f, 0.047f), new(0.136f, 0.074f), new(0.128f, 0.080f), new(-0.036f, 0.080f)],
            0f,
            0.028f,
            0.005f
        );
        // Ribs for gripping the slide. They are 29.5 mm wide on a slide of 28 mm, so each stands
        // out 0.75 mm per side.
        for (var i = 0; i < 5; i++)
            slide.Box(new(0f, 0.064f, -0.028f + i * 0.0065f), new(0.0295f, 0.020f, 0.003f));
        slide.Slot("Grip").Color = Black;
        // Front sight, then the two rear ones. The rear pair leaves a gap of 6 mm (x from -0.003
        // to 0.003), in which the front sight of 4 mm appears with 1 mm free on each side. All
        // three start 1 mm inside the slide, whose top is at y 0.080.
        slide.Box(new(0f, 0.0825f, 0.126f), new(0.004f, 0.007f, 0.008f));
        slide.Box(new(-0.0055f, 0.0825f, -0.028f), new(0.005f, 0.007f, 0.006f));
        slide.Box(new(0.0055f, 0.0825f, -0.028f), new(0.005f, 0.007f, 0.006f));

        var magazine = new MeshBuilder("Steel") { Color = Gray };
        // The base plate reaches below the grip and is always visible. The body that follows is 20
        // mm thick inside a grip of 31 mm, so it shows only once the magazine leaves the frame.
        magazine.Slab([new(-0.028f, -0.074f), new(0.016f, -0.080f), new(0.017f, -0.066f), new(-0.027f, -0.060f)], 0f, 0.029f, 0.003f);
        magazine.Slab([new(-0.022f, -0.064f), new(0.008f, -0.068f), new(0.020f, 0.010f), new(-0.008f, 0.016f)], 0f, 0.020f, 0.002f);
        return [("", frame), ("Slide", slide), ("Magazine", magazine)];
    }

    static (string, MeshBuilder)[] Rifle()
    {
        var frame = new MeshBuilder("Grip") { Color = Black };
        // Grip, receiver, stock.
        frame.Slab([new(-0.034f, -0.070f), new(0.004f, -0.078f), new(0.024f, 0.022f), new(-0.012f, 0.030f)], 0f, 0.034f, 0.007f);
        frame.Slab([new(-0.095f, 0.030f), new(0.150f, 0.022f), new(0.160f, 0.050f), new(-0.095f, 0.056f)], 0f, 0.038f, 0.005f);
        // Only the color changes here. The stock and the fore-end stay in the "Grip" slot and
        // share its material with the black pieces.
        frame.Color = Sand;
        frame.Slab(
            [
                new(-0.310f, -0.048f),
                new(-0.296f, -0.052f),
                new(-0.170f, 0.020f),
                new(-0.095f, 0.030f),
                new(-0.095f, 0.078f),
                new(-0.310f, 0.080f),
            ],
            0f,
            0.036f,
            0.008f
        );
        frame.Slab([new(0.150f, 0.026f), new(0.395f, 0.036f), new(0.395f, 0.086f), new(0.150f, 0.092f)], 0f, 0.046f, 0.010f);
        frame.Color = Black;
        frame.Slab([new(-0.322f, -0.056f), new(-0.308f, -0.056f), new(-0.308f, 0.086f), new(-0.322f, 0.082f)], 0f, 0.038f, 0.004f);
        // Bands along the fore-end, centered from z 0.185 to 0.353. At 47.5 mm they are 1.5 mm
        // wider than the slab under them, which keeps their sides from coinciding with its sides.
        for (var i = 0; i < 5; i++)
            frame.Box(new(0f, 0.062f, 0.185f + i * 0.042f), new(0.0475f, 0.012f, 0.024f));
        Guard(frame, 0.026f, 0.076f, 0.022f, -0.010f);
        frame.Slot("Steel").Color = Gray;
        frame.Slab([new(-0.095f, 0.056f), new(0.150f, 0.050f), new(0.150f, 0.094f), new(-0.080f, 0.096f)], 0f, 0.036f, 0.006f);
        frame.Tube([new(0f, 0.066f, 0.390f), new(0f, 0.066f, 0.500f)], 0.0085f, 10);
        // The thicker muzzle piece starts 8 mm before the barrel ends. Its far end has to match
        // MuzzleOf.
        frame.Tube([new(0f, 0.066f, 0.492f), new(0f, 0.066f, 0.545f)], 0.0125f, 10);
        frame.Slab([new(0.044f, 0.000f), new(0.050f, 0.002f), new(0.052f, 0.024f), new(0.043f, 0.024f)], 0f, 0.007f, 0.001f);
        // A short sight on a rail, and the front post.
        frame.Slot("Grip").Color = Black;
        frame.Box(new(0f, 0.100f, 0.030f), new(0.020f, 0.010f, 0.180f));
        frame.Slab([new(0.000f, 0.104f), new(0.078f, 0.104f), new(0.074f, 0.142f), new(0.008f, 0.142f)], 0f, 0.036f, 0.007f);
        frame.Slab([new(0.372f, 0.084f), new(0.390f, 0.084f), new(0.384f, 0.122f), new(0.378f, 0.122f)], 0f, 0.010f, 0.001f);
        frame.Slot("Glass").Color = Color.Parse("#5A8C9C");
        // The sight's ends lean inward: at y 0.124 they are near z 0.076 and 0.004. Centered at
        // 0.077 and 0.003 and 4 mm deep, the panes pass through both ends and stay visible.
        frame.Box(new(0f, 0.124f, 0.0770f), new(0.024f, 0.024f, 0.004f));
        frame.Box(new(0f, 0.124f, 0.0030f), new(0.024f, 0.024f, 0.004f));

        var magazine = new MeshBuilder("Grip") { Color = Black };
        // Two straight slabs, the lower one leaning further ahead, give the magazine its bend.
        // They overlap by a few millimeters at the joint.
        magazine.Slab([new(0.084f, 0.030f), new(0.138f, 0.030f), new(0.144f, -0.060f), new(0.094f, -0.052f)], 0f, 0.025f, 0.004f);
        magazine.Slab([new(0.094f, -0.050f), new(0.144f, -0.058f), new(0.168f, -0.142f), new(0.118f, -0.154f)], 0f, 0.025f, 0.004f);
        var bolt = new MeshBuilder("Steel") { Color = Bare };
        // The receiver's right side is at x 0.018, so this box, from 0.014 to 0.026, sticks out 8
        // mm. It is returned as "Slide" so that it moves like the pistol's slide does.
        bolt.Box(new(0.020f, 0.074f, 0.040f), new(0.012f, 0.016f, 0.060f));
        bolt.Tube([new(0.018f, 0.074f, 0.066f), new(0.044f, 0.076f, 0.062f)], 0.005f, 8);
        return [("", frame), ("Magazine", magazine), ("Slide", bolt)];
    }

    static (string, MeshBuilder)[] Shotgun()
    {
        var frame = new MeshBuilder("Wood") { Color = Walnut };
        // The stock narrows into the grip, where the hand closes.
        frame.Slab(
            [
                new(-0.330f, -0.088f),
                new(-0.060f, -0.028f),
                new(0.020f, 0.006f),
                new(0.024f, 0.046f),
                new(-0.040f, 0.044f),
                new(-0.330f, 0.026f),
            ],
            0f,
            0.040f,
            0.011f
        );
        frame.Slot("Grip").Color = Black;
        frame.Slab([new(-0.348f, -0.092f), new(-0.328f, -0.088f), new(-0.328f, 0.028f), new(-0.348f, 0.026f)], 0f, 0.040f, 0.005f);
        Guard(frame, 0.034f, 0.092f, 0.012f, -0.022f);
        frame.Slot("Steel").Color = Gray;
        frame.Slab(
            [new(0.014f, 0.010f), new(0.200f, 0.014f), new(0.205f, 0.086f), new(0.034f, 0.088f), new(0.010f, 0.050f)],
            0f,
            0.038f,
            0.007f
        );
        // The barrel and the thinner tube below it leave 7.5 mm between them (y 0.052 to 0.0595).
        // The box that follows spans y 0.036 to 0.076 and joins them near the tube's end.
        frame.Tube([new(0f, 0.072f, 0.200f), new(0f, 0.072f, 0.640f)], 0.0125f, 12);
        frame.Tube([new(0f, 0.040f, 0.200f), new(0f, 0.040f, 0.560f)], 0.0120f, 12);
        frame.Box(new(0f, 0.056f, 0.550f), new(0.018f, 0.040f, 0.014f));
        frame.Slab([new(0.056f, -0.010f), new(0.062f, -0.008f), new(0.064f, 0.014f), new(0.055f, 0.014f)], 0f, 0.007f, 0.001f);
        frame.Color = Color.Parse("#C8A24A");
        frame.Box(new(0f, 0.087f, 0.628f), new(0.005f, 0.006f, 0.006f));

        var pump = new MeshBuilder("Wood") { Color = Walnut };
        // The pump encloses the lower tube, which runs from y 0.028 to 0.052. It is a part of its
        // own because it slides along that tube, and the left hand is attached to it.
        pump.Slab(
            [new(0.290f, 0.016f), new(0.440f, 0.016f), new(0.450f, 0.040f), new(0.440f, 0.060f), new(0.290f, 0.060f), new(0.280f, 0.040f)],
            0f,
            0.046f,
            0.012f
        );
        pump.Color = Color.Parse("#4E2E1A");
        for (var i = 0; i < 6; i++)
            pump.Box(new(0f, 0.036f, 0.305f + i * 0.023f), new(0.0475f, 0.020f, 0.007f));
        return [("", frame), ("Pump", pump)];
    }

    static MeshBuilder Machete()
    {
        var shape = new MeshBuilder("Grip") { Color = Black };
        // The blade points up out of the fist and curves forward.
        shape.Slab([new(-0.020f, -0.070f), new(0.012f, -0.078f), new(0.014f, 0.058f), new(-0.014f, 0.058f)], 0f, 0.026f, 0.008f);
        // Rivets through the handle: 29 mm long in a grip 26 mm thick, so 1.5 mm shows on each
        // side.
        foreach (var y in (float[])[-0.045f, 0f, 0.040f])
            shape.Tube([new(-0.0145f, y, -0.002f), new(0.0145f, y, -0.002f)], 0.0040f, 6);
        shape.Slot("Steel").Color = Gray;
        shape.Slab([new(-0.022f, 0.056f), new(0.024f, 0.056f), new(0.024f, 0.066f), new(-0.022f, 0.066f)], 0f, 0.030f, 0.003f);
        shape.Color = Bare;
        shape.Slab(
            [
                new(-0.014f, 0.064f),
                new(0.018f, 0.064f),
                new(0.050f, 0.330f),
                new(0.066f, 0.430f),
                new(0.036f, 0.500f),
                new(-0.006f, 0.380f),
            ],
            0f,
            0.0042f,
            0.0018f
        );
        return shape;
    }

    static MeshBuilder Grenade()
    {
        var shape = new MeshBuilder("Grip") { Color = Olive };
        shape.Pod(Vector3.Zero, new(0.062f, 0.078f, 0.062f), 2.5f, 14, 8);
        shape.Color = Color.Parse("#3C4430");
        // Twelve segments need 13 points, as the last repeats the first to close the ring. The
        // buffer is refilled on each pass, which works because a span cannot be kept by the
        // builder after Tube returns.
        Span<Vector3> ring = stackalloc Vector3[13];
        for (var i = -1; i <= 1; i++)
        {
            // The body is 62 mm wide, so the middle ring at 31.2 mm lies just outside its radius
            // of 31 mm. The body narrows above and below, so the rings 18 mm away are smaller.
            var (y, radius) = (i * 0.018f, i == 0 ? 0.0312f : 0.0292f);
            for (var s = 0; s < ring.Length; s++)
                ring[s] = new(radius * MathF.Cos(s * MathF.Tau / 12f), y, radius * MathF.Sin(s * MathF.Tau / 12f));
            shape.Tube(ring, 0.0018f, 5);
        }
        shape.Slot("Steel").Color = Bare;
        shape.Tube([new(0f, 0.034f, 0f), new(0f, 0.056f, 0f)], 0.011f, 10);
        shape.Slab(
            [
                new(-0.010f, 0.052f),
                new(0.030f, 0.052f),
                new(0.040f, 0.010f),
                new(0.034f, 0.008f),
                new(0.026f, 0.060f),
                new(-0.010f, 0.060f),
            ],
            0f,
            0.012f,
            0.001f
        );
        // The pull ring: the first point is repeated at the end to close the loop.
        shape.Tube(
            [new(0.012f, 0.048f, 0f), new(0.024f, 0.056f, 0f), new(0.034f, 0.048f, 0f), new(0.024f, 0.040f, 0f), new(0.012f, 0.048f, 0f)],
            0.0016f,
            6
        );
        return shape;
    }

    static MeshBuilder Flashlight()
    {
        var shape = new MeshBuilder("Grip") { Color = Black };
        // The flashlight is modeled upright in the fist, with its beam end at the top along y.
        shape.Tube([new(0f, -0.085f, 0f), new(0f, 0.060f, 0f)], 0.0150f, 12);
        shape.Slot("Steel").Color = Gray;
        shape.Tube([new(0f, 0.056f, 0f), new(0f, 0.098f, 0f)], 0.0225f, 14);
        shape.Tube([new(0f, -0.092f, 0f), new(0f, -0.082f, 0f)], 0.0160f, 12);
        shape.Slot("Grip").Color = Red;
        shape.Box(new(0f, 0.030f, 0.015f), new(0.009f, 0.016f, 0.006f));
        shape.Slot("Glass").Color = Color.Parse("#F4EFD8");
        // The lens rises 1.5 mm above the head and is 4 mm smaller in radius, which leaves a steel
        // rim around it.
        shape.Tube([new(0f, 0.096f, 0f), new(0f, 0.0995f, 0f)], 0.0185f, 14);
        return shape;
    }

    static MeshBuilder Phone()
    {
        // The screen faces left, away from the palm.
        var shape = new MeshBuilder("Grip") { Color = Black };
        shape.Slab([new(-0.035f, -0.060f), new(0.035f, -0.060f), new(0.035f, 0.086f), new(-0.035f, 0.086f)], 0f, 0.0090f, 0.0020f);
        shape.Slot("Glass").Color = Color.Parse("#6FB7E8");
        // The body's left side is at x -0.0045 and the screen reaches -0.0048. Those 0.3 mm keep
        // the two surfaces from flickering through each other.
        shape.Box(new(-0.0042f, 0.013f, 0f), new(0.0012f, 0.130f, 0.062f));
        shape.Slot("Steel").Color = Gray;
        shape.Box(new(0.0052f, 0.068f, 0.020f), new(0.0020f, 0.022f, 0.018f));
        return shape;
    }

    static MeshBuilder Radio()
    {
        var shape = new MeshBuilder("Grip") { Color = Black };
        shape.Slab([new(-0.028f, -0.070f), new(0.028f, -0.070f), new(0.028f, 0.070f), new(-0.028f, 0.070f)], 0f, 0.034f, 0.005f);
        shape.Tube([new(0.006f, 0.068f, -0.016f), new(0.006f, 0.205f, -0.016f)], 0.0050f, 8);
        shape.Tube([new(0f, 0.068f, 0.014f), new(0f, 0.086f, 0.014f)], 0.0080f, 8);
        shape.Color = Gray;
        // Speaker bars on the left side, 10 mm apart from the top down. They reach 1.2 mm out of
        // the body.
        for (var i = 0; i < 4; i++)
            shape.Box(new(-0.0172f, 0.030f - i * 0.010f, 0f), new(0.002f, 0.004f, 0.036f));
        shape.Color = Red;
        shape.Box(new(-0.004f, 0.020f, 0.0285f), new(0.014f, 0.028f, 0.003f));
        return shape;
    }

    /// <summary>Adds a trigger guard.</summary>
    static void Guard(MeshBuilder shape, float from, float to, float top, float bottom)
    {
        // The bow goes down from the front of the grip, along the bottom and up again, with from
        // and to along z. Keep to at least 30 mm beyond from, or the bottom points at from + 0.016
        // and to - 0.014 swap order and the tube folds back. The shortest in use is the pistol's,
        // at 44 mm. It takes the builder's current slot and color.
        Span<Vector3> bow =
        [
            new(0f, top, from),
            new(0f, bottom + 0.006f, from + 0.006f),
            new(0f, bottom, from + 0.016f),
            new(0f, bottom, to - 0.014f),
            new(0f, bottom + 0.008f, to - 0.004f),
            new(0f, top, to),
        ];
        shape.Tube(bow, 0.0032f, 6);
    }
}
