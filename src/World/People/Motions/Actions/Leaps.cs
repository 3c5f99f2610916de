/*
 * Takes a body off the ground, through the air and down again, and rolls it forward. Jump ends in
 * Reaching, Air starts and ends in it, and Land starts from a variant of it, so the three follow
 * each other without a visible break. The stances they share are static fields and must stay above
 * the motions, in their present order, because initializers run from top to bottom; Rising and
 * Tucked are computed on demand and may stand anywhere.
 */
using System.Numerics;

namespace ZarnWorld;

/// <summary>Jumps, landings, and a roll.</summary>
static class Leaps
{
    /// <summary>
    /// Crouch before the jump, and the base for the deepest point of Land, the start of Roll and
    /// Rising.
    /// </summary>
    static readonly Stance Bent = Stance.Standing with
    {
        Hips = new(0f, -0.20f, -0.03f),
        HipsTurn = new(18f, 0f, 0f),
        Trunk = new(22f, 0f, 0f),
        Head = new(-28f, 0f, 0f),
        LeftHand = new(0.14f, -0.42f, -0.04f),
        RightHand = new(0.14f, -0.42f, -0.10f),
        LeftFoot = new(0f, 0f, 0.06f),
    };
    /// <summary>
    /// The push-off: the left foot is already 0.30 up and ahead while the right one trails behind.
    /// </summary>
    static readonly Stance Stretched = Stance.Standing with
    {
        Hips = new(0f, 0.02f, 0.03f),
        HipsTurn = new(8f, 0f, 0f),
        Trunk = new(-4f, 0f, 0f),
        Hang = 1f,
        LeftHand = new(0.16f, -0.20f, 0.32f),
        RightHand = new(0.20f, -0.30f, -0.20f),
        LeftFoot = new(0f, 0.30f, 0.22f),
        RightFoot = new(0f, 0.03f, -0.22f),
        LeftToes = 20f,
        RightToes = 50f,
    };
    /// <summary>
    /// Legs drawn up in flight. Reaching copies it, so edits here also reach Air and Land.
    /// </summary>
    static readonly Stance Flying = Stance.Standing with
    {
        HipsTurn = new(6f, 0f, 0f),
        Trunk = new(12f, 0f, 0f),
        Head = new(-4f, 0f, 0f),
        Hang = 1f,
        Elbows = 0.5f,
        LeftHand = new(0.32f, -0.22f, 0.16f),
        RightHand = new(0.34f, -0.20f, 0.06f),
        LeftFoot = new(0.03f, 0.26f, 0.16f),
        RightFoot = new(0.03f, 0.16f, -0.08f),
        LeftToes = 24f,
        RightToes = 34f,
    };
    /// <summary>
    /// Must follow Flying, from which it keeps trunk, head, hips and elbows. The feet go down
    /// toward the ground, the left from 0.26 to 0.08.
    /// </summary>
    static readonly Stance Reaching = Flying with
    {
        LeftFoot = new(0.04f, 0.08f, 0.10f),
        RightFoot = new(0.04f, 0.05f, -0.04f),
        LeftToes = 12f,
        RightToes = 18f,
        LeftHand = new(0.38f, -0.16f, 0.10f),
        RightHand = new(0.38f, -0.18f, 0.02f),
    };

    /// <summary>
    /// The push-off comes after about 0.1 of the 0.6 seconds.
    /// </summary>
    public static readonly Motion Jump = new KeyedMotion(0.6f, (0f, Bent), (0.16f, Stretched), (0.62f, Flying), (1f, Reaching));
    /// <summary>
    /// Equal first and last keys let it repeat for as long as a fall lasts.
    /// </summary>
    public static readonly Motion Air = new KeyedMotion(
        1.2f,
        (0f, Reaching),
        (0.5f, Reaching with { LeftHand = new(0.42f, -0.06f, 0.04f), RightHand = new(0.40f, -0.10f, 0.12f), Trunk = new(8f, 4f, 0f) }),
        (1f, Reaching)
    );
    /// <summary>
    /// Both feet have the same place in the first two keys, so they stay planted while the hips
    /// sink to -0.30, about 0.12 seconds after contact.
    /// </summary>
    public static readonly Motion Land = new KeyedMotion(
        0.42f,
        (
            0f,
            Reaching with
            {
                Hang = 0f,
                LeftFoot = new(0.04f, 0f, 0.10f),
                RightFoot = new(0.04f, 0f, -0.06f),
                LeftToes = 0f,
                RightToes = 0f,
            }
        ),
        (
            0.28f,
            Bent with
            {
                Hips = new(0f, -0.30f, 0.01f),
                HipsTurn = new(24f, 0f, 0f),
                LeftHand = new(0.26f, -0.34f, 0.18f),
                RightHand = new(0.26f, -0.36f, 0.14f),
                LeftFoot = new(0.04f, 0f, 0.10f),
                RightFoot = new(0.04f, 0f, -0.06f),
            }
        ),
        (1f, Stance.Standing with { LeftFoot = new(0.02f, 0f, 0.04f) })
    );

    /// <summary>Gets up with the held item in front of the body, where it's needed next.</summary>
    static Stance Rising => Bent with { LeftHand = new(0.02f, -0.32f, 0.26f), RightHand = new(0.09f, -0.32f, 0.24f), Elbows = 0.25f };

    /// <summary>Rolls forward, tucked up as small as possible.</summary>
    public static readonly Motion Roll = new KeyedMotion(
        0.75f,
        (0f, Bent with { HipsTurn = new(30f, 0f, 0f), LeftHand = new(0.05f, -0.30f, 0.30f), RightHand = new(0.05f, -0.30f, 0.30f) }),
        (0.18f, Tucked(80f, -0.48f) with { Hang = 0.7f }),
        (0.36f, Tucked(150f, -0.66f)),
        (0.55f, Tucked(235f, -0.70f)),
        (0.74f, Tucked(305f, -0.62f)),
        (
            0.88f,
            Rising with
            {
                HipsTurn = new(374f, 0f, 0f),
                Hips = new(0f, -0.42f, 0f),
                Hang = 0.25f,
                LeftFoot = new(0.02f, 0.04f, 0.08f),
            }
        ),
        (1f, Rising with { HipsTurn = new(372f, 0f, 0f), Hips = new(0f, -0.22f, 0f) })
    );

    /// <summary>
    /// Builds the ball shape for one moment of Roll, with the turn about x and the height of the
    /// hips. Roll counts the turn on past a full circle, 305 to 374, since a key of 14 would make
    /// the body spin backward.
    /// </summary>
    static Stance Tucked(float turned, float hips) =>
        new()
        {
            Hips = new(0f, hips, 0.02f),
            HipsTurn = new(turned, 0f, 0f),
            Trunk = new(62f, 0f, 0f),
            Head = new(46f, 0f, 0f),
            Hang = 1f,
            LeftHand = new(0f, -0.30f, 0.26f),
            RightHand = new(0f, -0.30f, 0.26f),
            LeftFist = 30f,
            RightFist = 30f,
            Elbows = 0.3f,
            LeftFoot = new(0f, 0.44f, 0.20f),
            RightFoot = new(0f, 0.48f, 0.16f),
            LeftToes = 20f,
            RightToes = 20f,
            Knees = 0.25f,
        };
}
