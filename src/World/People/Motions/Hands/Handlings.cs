/*
 * Builds the shared hand motions once, as keyframe lists that HandlingMotion splines over the
 * motion's share from 0 to 1 and HoldingMotion.Pose adds to the character's current hold.
 * LeftPosition and RightPosition are relative to the base of the neck and take effect by LeftFree
 * and RightFree, whereas Left shifts the left palm in the item's space. WorkShare blends the
 * current hold into the motion's work hold. Static fields are initialized in textual order, so the
 * positions and key arrays have to stay above the motions that read them.
 */
using System.Numerics;

namespace ZarnWorld;

/// <summary>Hand animations for weapons and tools.</summary>
static class Handlings
{
    /// <summary>Where the left hand finds magazines and shells, relative to the base of the neck.</summary>
    static readonly Vector3 Pouch = new(-0.185f, -0.500f, 0.110f);

    /// <summary>
    /// Grip position at the right hip, for drawing and stowing short weapons: 0.205 m to the right
    /// of the base of the neck, 0.545 m below it and 0.030 m ahead. Pose turns it with the aim
    /// frame and moves the item's grip there by RightFree; the right palm closes around that grip,
    /// so hand and item travel together.
    /// </summary>
    static readonly Vector3 Hip = new(0.205f, -0.545f, 0.030f);
    /// <summary>
    /// Grip position for long weapons, slightly above the base of the neck and 0.130 m behind it.
    /// The negative z is what takes the hand behind the shoulder.
    /// </summary>
    static readonly Vector3 OverShoulder = new(0.175f, 0.020f, -0.130f);

    // ---- Loading ----

    public static readonly Motion LoadPistol = new HandlingMotion(
        HandlingSeconds.LoadPistol,
        Holds.PistolWork,
        (0f, new()),
        (0.14f, new() { WorkShare = 1f, Rotation = new(-6f, 0f, 12f) }),
        (
            0.24f,
            new()
            {
                WorkShare = 1f,
                Rotation = new(-6f, 0f, 16f),
                LeftFree = 1f,
                LeftPosition = new(-0.10f, -0.36f, 0.26f),
                Head = new(10f, 0f, 0f),
            }
        ),
        (
            0.38f,
            new()
            {
                WorkShare = 1f,
                Rotation = new(-4f, 0f, 14f),
                LeftFree = 1f,
                LeftPosition = Pouch,
                Head = new(8f, 0f, 0f),
            }
        ),
        (
            0.54f,
            new()
            {
                WorkShare = 1f,
                Rotation = new(-4f, 0f, 16f),
                Left = new(0f, -0.150f, -0.02f),
                Head = new(12f, 0f, 0f),
            }
        ),
        (
            0.62f,
            new()
            {
                WorkShare = 1f,
                Rotation = new(-10f, 0f, 10f),
                Offset = new(0f, 0.022f, 0f),
                Left = new(0f, -0.060f, -0.01f),
                Head = new(12f, 0f, 0f),
            }
        ),
        (
            0.74f,
            new()
            {
                WorkShare = 1f,
                Left = new(0f, 0.085f, -0.020f),
                Head = new(8f, 0f, 0f),
            }
        ),
        (
            0.82f,
            new()
            {
                WorkShare = 1f,
                Offset = new(0f, 0f, 0.020f),
                Left = new(0f, 0.085f, -0.070f),
                Head = new(6f, 0f, 0f),
            }
        ),
        (1f, new())
    );

    /// <summary>
    /// Key times are shares of 2.1 seconds, so the left hand reaches the pouch at 0.40, or 0.84
    /// seconds. That is the only key with LeftFree; in the others Left is added to the left palm
    /// position of RifleWork. At 0.20 this gives (-0.005, 0.018, 0.240) + (0, -0.110, -0.160) =
    /// (-0.005, -0.092, 0.080), below the weapon and nearer the grip. From 0.74 to 0.82 only z of
    /// Left changes, which pulls the hand 0.08 m back along the item. The empty first and last keys
    /// let the motion start and end in the character's own hold.
    /// </summary>
    public static readonly Motion LoadRifle = new HandlingMotion(
        HandlingSeconds.LoadRifle,
        Holds.RifleWork,
        (0f, new()),
        (0.12f, new() { WorkShare = 1f, Rotation = new(0f, 0f, -14f) }),
        (
            0.20f,
            new()
            {
                WorkShare = 1f,
                Rotation = new(0f, 0f, -20f),
                Left = new(0f, -0.110f, -0.160f),
                Head = new(12f, -6f, 0f),
            }
        ),
        (
            0.28f,
            new()
            {
                WorkShare = 1f,
                Rotation = new(0f, 0f, -16f),
                Left = new(-0.02f, -0.260f, -0.130f),
                Head = new(12f, -6f, 0f),
            }
        ),
        (
            0.40f,
            new()
            {
                WorkShare = 1f,
                Rotation = new(0f, 0f, -16f),
                LeftFree = 1f,
                LeftPosition = Pouch,
                Head = new(6f, 0f, 0f),
            }
        ),
        (
            0.54f,
            new()
            {
                WorkShare = 1f,
                Rotation = new(0f, 0f, -20f),
                Left = new(0f, -0.240f, -0.130f),
                Head = new(12f, -6f, 0f),
            }
        ),
        (
            0.61f,
            new()
            {
                WorkShare = 1f,
                Rotation = new(-5f, 0f, -14f),
                Offset = new(0f, 0.020f, 0f),
                Left = new(0f, -0.110f, -0.165f),
                Head = new(12f, -6f, 0f),
            }
        ),
        (
            0.74f,
            new()
            {
                WorkShare = 1f,
                Rotation = new(0f, 0f, 10f),
                Left = new(-0.02f, 0.060f, -0.190f),
                Head = new(8f, 0f, 0f),
            }
        ),
        (
            0.82f,
            new()
            {
                WorkShare = 1f,
                Rotation = new(0f, 0f, 10f),
                Offset = new(0f, 0f, 0.015f),
                Left = new(-0.02f, 0.060f, -0.270f),
                Head = new(6f, 0f, 0f),
            }
        ),
        (1f, new())
    );

    /// <summary>Puts one shell from the pouch into the gun. Ends with the hand on its way to the next shell.</summary>
    public static readonly Motion LoadShell = new HandlingMotion(
        HandlingSeconds.LoadShell,
        Holds.ShotgunWork,
        (
            0f,
            new()
            {
                WorkShare = 1f,
                LeftFree = 0.4f,
                LeftPosition = new(-0.12f, -0.40f, 0.22f),
            }
        ),
        (
            0.28f,
            new()
            {
                WorkShare = 1f,
                LeftFree = 1f,
                LeftPosition = Pouch,
                Head = new(10f, 0f, 0f),
            }
        ),
        (
            0.66f,
            new()
            {
                WorkShare = 1f,
                Left = new(0f, -0.060f, -0.215f),
                Head = new(14f, 0f, 0f),
            }
        ),
        (
            0.82f,
            new()
            {
                WorkShare = 1f,
                Rotation = new(-4f, 0f, 0f),
                Offset = new(0f, 0.012f, 0f),
                Left = new(0f, -0.025f, -0.170f),
                Head = new(14f, 0f, 0f),
            }
        ),
        (
            1f,
            new()
            {
                WorkShare = 1f,
                Left = new(-0.01f, -0.060f, -0.190f),
                Head = new(10f, 0f, 0f),
            }
        )
    );

    /// <summary>Moves the fore-end back and forward again, while the weapon moves the opposite way.</summary>
    public static readonly Motion Pump = new HandlingMotion(
        HandlingSeconds.Pump,
        default,
        (0f, new()),
        (
            0.40f,
            new()
            {
                Left = new(0f, 0f, -HandlingSeconds.PumpTravel),
                Rotation = new(-7f, 0f, -5f),
                Offset = new(0f, -0.010f, 0.030f),
            }
        ),
        (
            0.50f,
            new()
            {
                Left = new(0f, 0f, -HandlingSeconds.PumpTravel),
                Rotation = new(-7f, 0f, -5f),
                Offset = new(0f, -0.010f, 0.030f),
            }
        ),
        (0.84f, new() { Rotation = new(2f, 0f, 2f), Offset = new(0f, 0f, -0.012f) }),
        (1f, new())
    );

    // ---- Out of the holster and back ----

    public static readonly Motion DrawShort = new HandlingMotion(
        0.42f,
        default,
        (
            0f,
            new()
            {
                RightFree = 0.3f,
                RightPosition = Hip,
                LeftFree = 0.6f,
                LeftPosition = new(-0.16f, -0.42f, 0.16f),
            }
        ),
        (
            0.42f,
            new()
            {
                RightFree = 1f,
                RightPosition = Hip,
                Chest = new(3f, 4f, -4f),
                Rotation = new(30f, 0f, 0f),
                LeftFree = 1f,
                LeftPosition = new(-0.06f, -0.34f, 0.22f),
            }
        ),
        (
            0.72f,
            new()
            {
                RightFree = 0.4f,
                RightPosition = new(0.17f, -0.36f, 0.18f),
                LeftFree = 0.8f,
                LeftPosition = new(-0.02f, -0.32f, 0.28f),
            }
        ),
        (1f, new())
    );
    /// <summary>
    /// Reaches the hip at 0.62, about 0.26 seconds in. Unlike DrawShort, it doesn't end with an
    /// empty key: RightFree and LeftFree stay 1, so both hands finish low at the sides instead of
    /// returning to the hold. A RightFree of 1 replaces the hold's position completely and also
    /// cancels its RightKeeps. The work hold is default because no key sets WorkShare.
    /// </summary>
    public static readonly Motion StowShort = new HandlingMotion(
        0.42f,
        default,
        (0f, new() { LeftFree = 0.2f, LeftPosition = new(-0.16f, -0.42f, 0.16f) }),
        (
            0.62f,
            new()
            {
                RightFree = 1f,
                RightPosition = Hip,
                Rotation = new(30f, 0f, 0f),
                Chest = new(2f, 4f, -4f),
                Head = new(12f, 10f, 0f),
                LeftFree = 1f,
                LeftPosition = new(-0.19f, -0.49f, 0.08f),
            }
        ),
        (
            1f,
            new()
            {
                RightFree = 1f,
                RightPosition = new(0.210f, -0.50f, 0.06f),
                LeftFree = 1f,
                LeftPosition = new(-0.19f, -0.50f, 0.06f),
            }
        )
    );
    /// <summary>
    /// Starts with the grip 30% of the way from the hold to the shoulder. From the rifle's hold at
    /// ease, (0.150, -0.320, 0.135), that is about (0.158, -0.218, 0.056). At 0.44, about 0.27
    /// seconds in, the grip is fully over the shoulder and the rotation of -70 degrees adds to the
    /// hold's to turn the muzzle up. The key at 0.74 leads the weapon around in front of the
    /// shoulder, and the empty last key hands over to the normal hold without a jump.
    /// </summary>
    public static readonly Motion DrawLong = new HandlingMotion(
        0.62f,
        default,
        (
            0f,
            new()
            {
                RightFree = 0.3f,
                RightPosition = OverShoulder,
                LeftFree = 0.7f,
                LeftPosition = new(-0.18f, -0.46f, 0.12f),
            }
        ),
        (
            0.44f,
            new()
            {
                RightFree = 1f,
                RightPosition = OverShoulder,
                Rotation = new(-70f, 0f, 0f),
                Chest = new(6f, -10f, 4f),
                Head = new(8f, 0f, 0f),
                LeftFree = 1f,
                LeftPosition = new(-0.14f, -0.36f, 0.20f),
            }
        ),
        (
            0.74f,
            new()
            {
                RightFree = 0.6f,
                RightPosition = new(0.24f, 0.02f, 0.20f),
                Rotation = new(-40f, 0f, 0f),
                LeftFree = 0.8f,
                LeftPosition = new(-0.08f, -0.26f, 0.30f),
            }
        ),
        (1f, new())
    );
    /// <summary>
    /// Begins with an empty key, so it leaves from whatever hold the character has. The key at 0.34
    /// raises the weapon in front of the right shoulder first; without it, the spline would head
    /// straight from the hold to the point behind the shoulder. After OverShoulder at 0.64, the
    /// hands drop to the sides and stay free of the hold, as at the end of StowShort.
    /// </summary>
    public static readonly Motion StowLong = new HandlingMotion(
        0.6f,
        default,
        (0f, new()),
        (
            0.34f,
            new()
            {
                RightFree = 0.7f,
                RightPosition = new(0.26f, 0.02f, 0.18f),
                Rotation = new(-50f, 0f, 0f),
                LeftFree = 0.8f,
                LeftPosition = new(-0.10f, -0.28f, 0.28f),
            }
        ),
        (
            0.64f,
            new()
            {
                RightFree = 1f,
                RightPosition = OverShoulder,
                Rotation = new(-70f, 0f, 0f),
                Chest = new(6f, -8f, 4f),
                Head = new(8f, 0f, 0f),
                LeftFree = 1f,
                LeftPosition = new(-0.18f, -0.46f, 0.12f),
            }
        ),
        (
            1f,
            new()
            {
                RightFree = 1f,
                RightPosition = new(0.210f, -0.46f, 0.10f),
                LeftFree = 1f,
                LeftPosition = new(-0.19f, -0.50f, 0.06f),
            }
        )
    );

    // ---- Throwing, given for the left hand and mirrored for the right one ----

    static readonly (float, Handling)[] Throws =
    [
        (0f, new() { LeftFree = 1f, LeftPosition = new(-0.13f, -0.22f, 0.24f) }),
        (
            0.26f,
            new()
            {
                LeftFree = 1f,
                LeftPosition = new(-0.42f, 0.06f, -0.20f),
                Chest = new(-8f, -38f, 6f),
                Head = new(0f, 0f, 0f),
            }
        ),
        (
            0.50f,
            new()
            {
                LeftFree = 1f,
                LeftPosition = new(-0.16f, 0.26f, 0.36f),
                Chest = new(10f, 16f, -4f),
            }
        ),
        (
            0.66f,
            new()
            {
                LeftFree = 1f,
                LeftPosition = new(0.02f, -0.22f, 0.42f),
                Chest = new(22f, 30f, -4f),
            }
        ),
        (1f, new() { LeftFree = 1f, LeftPosition = new(-0.16f, -0.44f, 0.14f) }),
    ];
    /// <summary>
    /// Keys for fetching a grenade, given for the left hand like Throws. The hand is at the pouch
    /// at 0.35, or 0.175 seconds into the half second, while the head bends down and turns left
    /// toward it. The last position equals the first one in Throws, so a throw can follow without
    /// the hand jumping; change both together.
    /// </summary>
    static readonly (float, Handling)[] Holding =
    [
        (0f, new() { LeftFree = 1f, LeftPosition = new(-0.17f, -0.46f, 0.14f) }),
        (
            0.35f,
            new()
            {
                LeftFree = 1f,
                LeftPosition = Pouch,
                Head = new(8f, -6f, 0f),
            }
        ),
        (1f, new() { LeftFree = 1f, LeftPosition = new(-0.13f, -0.22f, 0.24f) }),
    ];
    /// <summary>
    /// LeftFree is 1 in every key, so the left hand ignores the item and lines up with its forearm,
    /// and the hold's LeftKeeps has no effect on it. LowersWeapon makes AimOf return 0, which
    /// brings a weapon in the right hand to its hold at ease and removes the aim's turn from the
    /// trunk. This also works with empty hands: HoldOf then falls back to Holds.Empty but still
    /// returns a weight of 1, so Pose doesn't return early.
    /// </summary>
    public static readonly Motion ThrowLeft = new HandlingMotion(0.70f, default, Throws) { LowersWeapon = true };
    /// <summary>
    /// Here RightFree moves the item's grip position, and the right hand with it. That hand keeps
    /// the orientation of a grip instead of following its forearm, so the result isn't an exact
    /// mirror image of ThrowLeft. With empty hands, the LeftKeeps of 1 in Holds.Empty returns the
    /// left arm to the underlying motion.
    /// </summary>
    public static readonly Motion ThrowRight = new HandlingMotion(0.70f, default, Mirrored(Throws)) { LowersWeapon = true };
    /// <summary>
    /// Ends with the hand where ThrowLeft begins. Both lower the weapon, so the aim doesn't come
    /// back up between them.
    /// </summary>
    public static readonly Motion GrenadeLeft = new HandlingMotion(0.5f, default, Holding) { LowersWeapon = true };
    /// <summary>
    /// The mirrored pouch is at (0.185, -0.500, 0.110), on the right side, and the head turns right
    /// toward it.
    /// </summary>
    public static readonly Motion GrenadeRight = new HandlingMotion(0.5f, default, Mirrored(Holding)) { LowersWeapon = true };

    /// <summary>
    /// Reflects keys across the body's middle plane: sideways positions, the chest's turn and lean,
    /// and the head's turn change sign, while forward bends stay. The second key of Throws, with
    /// the hand at (-0.42, 0.06, -0.20) and Chest (-8, -38, 6), becomes a right hand at (0.42,
    /// 0.06, -0.20) and Chest (-8, 38, -6). Times and order are kept. Only LeftFree, LeftPosition,
    /// Chest and Head are carried over, so a key that also sets Left, Rotation, Offset or WorkShare
    /// would lose those values.
    /// </summary>
    static (float, Handling)[] Mirrored((float At, Handling Hands)[] keys) =>
        [
            .. keys.Select(static k =>
                (
                    k.At,
                    new Handling
                    {
                        RightFree = k.Hands.LeftFree,
                        RightPosition = k.Hands.LeftPosition with { X = -k.Hands.LeftPosition.X },
                        Chest = k.Hands.Chest with { Y = -k.Hands.Chest.Y, Z = -k.Hands.Chest.Z },
                        Head = k.Hands.Head with { Y = -k.Hands.Head.Y },
                    }
                )
            ),
        ];

    // ---- Tools in the right hand ----

    /// <summary>Holds a flashlight beside the head, shining ahead.</summary>
    public static readonly Motion Shine = Tool(
        0.3f,
        new()
        {
            Position = new(0.215f, -0.040f, 0.240f),
            Rotation = new(84f, 0f, 0f),
            LeftKeeps = 1f,
            Elbows = 0.3f,
        }
    );

    /// <summary>Holds a radio in front of the mouth.</summary>
    public static readonly Motion Speak = Tool(
        1.8f,
        new()
        {
            Position = new(0.060f, 0.020f, 0.190f),
            Rotation = new(-14f, -72f, 0f),
            LeftKeeps = 1f,
            Head = new(8f, 6f, 0f),
            Elbows = 0.2f,
        }
    );

    /// <summary>Holds a phone to the ear.</summary>
    public static readonly Motion Phone = Tool(
        2.4f,
        new()
        {
            Position = new(0.120f, 0.130f, 0.040f),
            Rotation = new(-24f, -8f, -8f),
            LeftKeeps = 1f,
            Head = new(4f, 0f, -7f),
            Elbows = 0.6f,
        }
    );

    /// <summary>Holds a phone up in front of the eyes with both hands.</summary>
    public static readonly Motion Film = Tool(
        3f,
        new()
        {
            Position = new(0.080f, 0.080f, 0.400f),
            Rotation = new(0f, -90f, 0f),
            LeftKeeps = 0f,
            Left = new(-0.010f, 0.010f, 0.150f),
            LeftAlong = new(0.1f, 0.9f, -0.3f),
            LeftBack = new(1f, 0f, 0f),
            Elbows = 0.1f,
        }
    );

    /// <summary>
    /// Makes a motion with a single key, for which HandlingAt skips the spline and returns the same
    /// handling at any share. With WorkShare at 1, the given hold fully replaces the one for the
    /// character's item. The duration therefore doesn't shape the pose; it is only what SecondsOf
    /// reports. LowersWeapon stays false, so the tool still turns with the aim. A LeftKeeps of 1 in
    /// the hold leaves the left arm to the underlying motion, and 0, as in Film, puts that hand on
    /// the tool.
    /// </summary>
    static HandlingMotion Tool(float seconds, Hold works) => new(seconds, works, (0f, new() { WorkShare = 1f }));
}
