using System.Numerics;

namespace ZarnWorld;

/// <summary>Attacks with a blade and with fists, and a block. Each attack moves the body one step ahead.</summary>
static class Blows
{
    static readonly Stance Guard = Stance.Standing with
    {
        Hips = new(0f, -0.06f, 0f),
        HipsTurn = new(3f, 14f, 0f),
        Trunk = new(6f, 6f, 0f),
        Head = new(-4f, -16f, 0f),
        LeftHand = new(-0.02f, -0.10f, 0.30f),
        RightHand = new(0.02f, -0.14f, 0.24f),
        LeftFist = 78f,
        RightFist = 78f,
        Elbows = 0.1f,
        LeftFoot = new(0.02f, 0f, 0.16f),
        RightFoot = new(0.03f, 0f, -0.10f),
        RightToes = 8f,
    };
    static readonly (float, Vector3, float)[] StepAhead =
    [
        (0.15f, default, 0f),
        (0.5f, new(0f, 0f, 0.38f), 0f),
        (1f, new(0f, 0f, 0.40f), 0f),
    ];

    /// <summary>Slashes down from the right shoulder to the left hip.</summary>
    public static readonly Motion Slash = new KeyedMotion(
        0.62f,
        (0f, Guard),
        (
            0.26f,
            Guard with
            {
                HipsTurn = new(0f, 24f, 0f),
                Trunk = new(-4f, 40f, -4f),
                Head = new(-2f, -50f, 0f),
                RightHand = new(0.20f, 0.24f, -0.06f),
                LeftHand = new(0.08f, -0.16f, 0.34f),
                LeftFoot = new(0.02f, 0.03f, 0.24f),
            }
        ),
        (
            0.46f,
            Guard with
            {
                Hips = new(0f, -0.12f, 0.10f),
                HipsTurn = new(8f, -6f, 0f),
                Trunk = new(18f, -16f, 4f),
                Head = new(-14f, 16f, 0f),
                RightHand = new(-0.04f, 0.00f, 0.50f),
                LeftHand = new(0.20f, -0.34f, 0.04f),
                LeftFoot = new(0.02f, 0f, 0.30f),
                RightToes = 26f,
            }
        ),
        (
            0.62f,
            Guard with
            {
                Hips = new(0f, -0.14f, 0.10f),
                HipsTurn = new(12f, -18f, 0f),
                Trunk = new(26f, -40f, 6f),
                Head = new(-20f, 40f, 0f),
                RightHand = new(-0.30f, -0.32f, 0.30f),
                LeftHand = new(0.26f, -0.34f, -0.12f),
                LeftFoot = new(0.02f, 0f, 0.30f),
                RightToes = 34f,
            }
        ),
        (1f, Guard)
    )
    {
        Path = StepAhead,
    };

    /// <summary>Slashes back up from the left.</summary>
    public static readonly Motion Backhand = new KeyedMotion(
        0.58f,
        (0f, Guard with { Trunk = new(22f, -38f, 6f), RightHand = new(-0.30f, -0.28f, 0.28f), Head = new(-16f, 38f, 0f) }),
        (
            0.20f,
            Guard with
            {
                Trunk = new(16f, -46f, 4f),
                RightHand = new(-0.34f, -0.06f, 0.22f),
                Head = new(-12f, 44f, 0f),
                LeftHand = new(0.26f, -0.34f, 0.02f),
            }
        ),
        (
            0.46f,
            Guard with
            {
                Hips = new(0f, -0.08f, 0.08f),
                Trunk = new(4f, 6f, 0f),
                RightHand = new(0.10f, 0.02f, 0.50f),
                LeftHand = new(0.20f, -0.30f, -0.06f),
                RightFoot = new(0.03f, 0f, 0.06f),
            }
        ),
        (
            0.64f,
            Guard with
            {
                Trunk = new(-2f, 36f, -4f),
                RightHand = new(0.42f, 0.10f, 0.12f),
                Head = new(-4f, -40f, 0f),
                LeftHand = new(0.06f, -0.22f, 0.24f),
            }
        ),
        (1f, Guard)
    )
    {
        Path = StepAhead,
    };

    public static readonly Motion Jab = new KeyedMotion(
        0.38f,
        (0f, Guard),
        (
            0.34f,
            Guard with
            {
                Hips = new(0f, -0.08f, 0.08f),
                HipsTurn = new(4f, 20f, 0f),
                Trunk = new(8f, 22f, 0f),
                Head = new(-6f, -36f, 0f),
                LeftHand = new(-0.10f, 0.02f, 0.51f),
                LeftFoot = new(0.02f, 0f, 0.26f),
            }
        ),
        (1f, Guard)
    )
    {
        Path = StepAhead,
    };

    public static readonly Motion Cross = new KeyedMotion(
        0.52f,
        (0f, Guard),
        (0.18f, Guard with { Trunk = new(4f, 20f, 0f), RightHand = new(0.05f, -0.17f, 0.21f), Head = new(-4f, -28f, 0f) }),
        (
            0.42f,
            Guard with
            {
                Hips = new(0f, -0.10f, 0.12f),
                HipsTurn = new(8f, -22f, 0f),
                Trunk = new(12f, -28f, 0f),
                Head = new(-12f, 42f, 0f),
                RightHand = new(-0.10f, 0.04f, 0.51f),
                LeftHand = new(0.00f, -0.12f, 0.20f),
                RightToes = 44f,
            }
        ),
        (1f, Guard)
    )
    {
        Path = StepAhead,
    };

    /// <summary>Holds the forearms in front of the face.</summary>
    public static readonly Motion Block = new KeyedMotion(
        0.6f,
        (
            0f,
            Guard with
            {
                Hips = new(0f, -0.11f, -0.02f),
                Trunk = new(14f, 0f, 0f),
                LeftHand = new(-0.08f, 0.10f, 0.24f),
                RightHand = new(-0.06f, 0.14f, 0.26f),
                Head = new(8f, -16f, 0f),
            }
        )
    );
}
