/*
 * Moves a body to the ground backward, forward or to either side, and brings it from its back to
 * its feet again. Each movement is a KeyedMotion, built once when the class is initialized, from a
 * length in seconds and a list of keys; a key pairs a share of that length, rising from 0 to 1,
 * with a Stance. A fall leaves Stance.Standing, loses its balance over two keys, and reaches its
 * lying stance before the end, so the last part only settles. Static fields are initialized from
 * top to bottom, so a stance kept in a field must stand above the motions that use it, while one
 * written as a property may stand below.
 */
using System.Numerics;

namespace ZarnWorld;

/// <summary>Four ways to fall flat on the ground, and the way up again.</summary>
static class Falls
{
    /// <summary>
    /// The first loss of balance, shared by Back, Front and Left. Back uses it as it is at 0.12;
    /// the others replace the trunk, head and hips to choose a direction, and keep the hands, left
    /// foot and elbows from here. An edit therefore changes the early part of every fall, including
    /// Right through Left. Members not named here keep the values of Stance.Standing.
    /// </summary>
    static readonly Stance Hurt = Stance.Standing with
    {
        Hips = new(0f, -0.05f, -0.04f),
        Trunk = new(-14f, 6f, 0f),
        Head = new(18f, 0f, 0f),
        LeftHand = new(0.22f, -0.34f, 0.24f),
        RightHand = new(0.20f, -0.30f, 0.28f),
        LeftFoot = new(0f, 0f, 0.03f),
        Elbows = 0.4f,
    };

    /// <summary>Flat on the back, one knee slightly raised.</summary>
    static readonly Stance OnBack = new()
    {
        Hips = new(0f, -0.835f, -0.50f),
        HipsTurn = new(-90f, 0f, 4f),
        Trunk = new(2f, -3f, 0f),
        Head = new(4f, 24f, 0f),
        Hang = 1f,
        LeftHand = new(0.32f, -0.26f, -0.07f),
        RightHand = new(0.42f, 0.04f, -0.08f),
        LeftPalm = -60f,
        RightPalm = -70f,
        LeftFist = 34f,
        RightFist = 30f,
        Elbows = 1.2f,
        LeftFoot = new(0.08f, 0.01f, -0.035f),
        RightFoot = new(0.14f, 0.16f, -0.030f),
        LeftToes = 34f,
        RightToes = 30f,
        Knees = 0.8f,
        EyesClosed = 1f,
    };

    /// <summary>
    /// The hips turn about x through -16, -58 and -90 while they sink from -0.05 to -0.835. At
    /// 0.74, about 0.85 of the 1.15 seconds, hips and turn already have their final values; only
    /// trunk, head, right foot and eyes still differ. The trunk swings from 18 past its goal to -4
    /// and then back to 2, which reads as a small rebound from the ground. The end is plain OnBack,
    /// the stance from which Rise starts with open eyes, so an edit to OnBack affects both motions.
    /// </summary>
    public static readonly KeyedMotion Back = new(
        1.15f,
        (0f, Stance.Standing),
        (0.12f, Hurt),
        (
            0.34f,
            Hurt with
            {
                Hips = new(0.02f, -0.26f, -0.22f),
                HipsTurn = new(-16f, 0f, 4f),
                Trunk = new(-4f, 8f, 0f),
                LeftHand = new(0.40f, -0.12f, 0.20f),
                RightHand = new(0.42f, -0.06f, 0.22f),
                LeftFoot = new(0f, 0.02f, 0.08f),
                LeftToes = -14f,
                Knees = 0.4f,
                Elbows = 0.8f,
            }
        ),
        (
            0.58f,
            OnBack with
            {
                Hips = new(0f, -0.72f, -0.46f),
                HipsTurn = new(-58f, 0f, 4f),
                Trunk = new(18f, 0f, 0f),
                Head = new(24f, 6f, 0f),
                Hang = 0.55f,
                LeftFoot = new(0.06f, 0.10f, 0.05f),
                RightFoot = new(0.10f, 0.20f, 0.05f),
                EyesClosed = 0.3f,
            }
        ),
        (
            0.74f,
            OnBack with
            {
                Trunk = new(-4f, 0f, 0f),
                Head = new(-4f, 10f, 0f),
                RightFoot = new(0.12f, 0.26f, 0.02f),
                EyesClosed = 0.7f,
            }
        ),
        (1f, OnBack)
    );

    /// <summary>Falls to the knees first, then on the face.</summary>
    public static readonly KeyedMotion Front = new(
        1.25f,
        (0f, Stance.Standing),
        (0.10f, Hurt with { Trunk = new(-22f, -6f, 0f), Head = new(-20f, 0f, 0f), Hips = new(0f, -0.04f, 0.06f) }),
        (
            0.36f,
            Stance.Standing with
            {
                Hips = new(0f, -0.425f, 0.16f),
                HipsTurn = new(6f, 0f, 0f),
                Trunk = new(14f, -6f, 0f),
                Head = new(26f, 0f, 0f),
                LeftHand = new(0.16f, -0.46f, 0.14f),
                RightHand = new(0.14f, -0.46f, 0.10f),
                LeftFoot = new(0.02f, 0.02f, -0.30f),
                RightFoot = new(0.02f, 0.02f, -0.34f),
                LeftToes = 60f,
                RightToes = 60f,
            }
        ),
        (
            0.66f,
            OnFace with
            {
                Hips = new(0f, -0.66f, 0.34f),
                HipsTurn = new(62f, 0f, 0f),
                Trunk = new(-6f, 0f, 0f),
                Head = new(-10f, 10f, 0f),
                Hang = 0.8f,
                EyesClosed = 0.5f,
            }
        ),
        (0.78f, OnFace with { Trunk = new(-6f, 0f, 0f), Head = new(-12f, 30f, 0f) }),
        (1f, OnFace)
    );

    /// <summary>
    /// Flat on the face, head turned aside: the counterpart of OnBack, with the hips turned by 90
    /// instead of -90 and moved 0.42 ahead instead of 0.50 back. Front stands above this member and
    /// reads it three times during initialization. That works because a property builds a new
    /// stance on each read; a static field at this place would still hold its default value at that
    /// moment, and the last three keys of Front would be made from it.
    /// </summary>
    static Stance OnFace =>
        new()
        {
            Hips = new(0f, -0.838f, 0.42f),
            HipsTurn = new(90f, 0f, -3f),
            Trunk = new(-3f, 4f, 0f),
            Head = new(-6f, 58f, 0f),
            Hang = 1f,
            LeftHand = new(0.24f, 0.16f, 0.08f),
            RightHand = new(0.20f, -0.40f, 0.06f),
            LeftPalm = 30f,
            RightPalm = 40f,
            LeftFist = 26f,
            RightFist = 36f,
            Elbows = 1.4f,
            LeftFoot = new(0.10f, 0.02f, 0.05f),
            RightFoot = new(0.04f, 0f, 0.06f),
            LeftToes = 70f,
            RightToes = 70f,
            Knees = 0.7f,
            EyesClosed = 1f,
        };

    /// <summary>Falls on the left side, knees drawn up.</summary>
    public static readonly KeyedMotion Left = new(
        1.15f,
        (0f, Stance.Standing),
        (0.12f, Hurt with { Trunk = new(4f, -8f, 16f), Head = new(6f, 0f, -12f), Hips = new(-0.06f, -0.05f, 0f) }),
        (
            0.38f,
            Hurt with
            {
                Hips = new(-0.24f, -0.34f, 0f),
                HipsTurn = new(4f, 0f, 24f),
                Trunk = new(16f, -10f, 12f),
                LeftHand = new(0.34f, -0.36f, 0.14f),
                RightHand = new(0.16f, -0.24f, 0.34f),
                Knees = 0.3f,
            }
        ),
        (0.64f, OnLeft with { Hips = new(-0.46f, -0.74f, 0.02f), HipsTurn = new(10f, 0f, 62f), Hang = 0.7f, EyesClosed = 0.4f }),
        (0.76f, OnLeft with { Trunk = new(14f, 6f, -8f), Head = new(8f, 0f, -10f) }),
        (1f, OnLeft)
    );
    /// <summary>
    /// Derived from the finished Left, so timing and stances of both sides stay the same and an
    /// edit to Left carries over. It has to stay below Left: above it, Left would still be null
    /// when this initializer runs.
    /// </summary>
    public static readonly KeyedMotion Right = Left.Mirrored();

    /// <summary>
    /// Lying on the left side: the hips are turned by 90 about z, not about x as in the other two
    /// lying stances, and moved by -0.52 along x. Left uses it for its last three keys, at 0.64
    /// with the turn held back to 62, and Right gets it mirrored. It is a property for the same
    /// reason as OnFace, since Left is initialized before this place is reached.
    /// </summary>
    static Stance OnLeft =>
        new()
        {
            Hips = new(-0.52f, -0.805f, 0.02f),
            HipsTurn = new(0f, -6f, 90f),
            Trunk = new(22f, 12f, 0f),
            Head = new(14f, 6f, 8f),
            Hang = 1f,
            LeftHand = new(0.02f, -0.10f, 0.44f),
            RightHand = new(-0.04f, -0.34f, 0.30f),
            LeftPalm = 20f,
            RightPalm = 30f,
            LeftFist = 40f,
            RightFist = 40f,
            Elbows = 0.2f,
            LeftFoot = new(0f, 0.14f, 0.02f),
            RightFoot = new(-0.02f, 0.30f, 0.12f),
            LeftToes = 30f,
            RightToes = 30f,
            Knees = 0.05f,
            EyesClosed = 1f,
        };

    /// <summary>Sits up, gets a foot under the body, and stands.</summary>
    public static readonly KeyedMotion Rise = new(
        1.5f,
        (0f, OnBack with { EyesClosed = 0f }),
        (
            0.30f,
            new()
            {
                Hips = new(0f, -0.83f, -0.44f),
                HipsTurn = new(-30f, 0f, 0f),
                Trunk = new(36f, 10f, 0f),
                Head = new(6f, -6f, 0f),
                Hang = 0.1f,
                LeftHand = new(0.18f, -0.46f, -0.10f),
                RightHand = new(0.10f, -0.34f, 0.34f),
                LeftFoot = new(0.05f, 0f, 0.20f),
                RightFoot = new(0.05f, 0f, 0.02f),
                Knees = 0.4f,
                Elbows = 0.3f,
            }
        ),
        (
            0.58f,
            Stance.Standing with
            {
                Hips = new(0.04f, -0.52f, -0.14f),
                HipsTurn = new(22f, 0f, 0f),
                Trunk = new(24f, 8f, 0f),
                Head = new(-24f, 0f, 0f),
                LeftHand = new(0.20f, -0.46f, 0.16f),
                RightHand = new(0.10f, -0.34f, 0.28f),
                LeftFoot = new(0.03f, 0f, -0.22f),
                LeftToes = 56f,
                RightFoot = new(0.03f, 0f, 0.08f),
            }
        ),
        (
            0.82f,
            Stance.Standing with
            {
                Hips = new(0f, -0.16f, -0.03f),
                HipsTurn = new(14f, 0f, 0f),
                Trunk = new(14f, 0f, 0f),
                Head = new(-16f, 0f, 0f),
                LeftFoot = new(0.01f, 0f, -0.06f),
                LeftToes = 14f,
            }
        ),
        (1f, Stance.Standing)
    );
}
