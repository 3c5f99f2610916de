using System.Numerics;
using static ZarnWorld.Distance;
using static ZarnWorld.HumanBones;

namespace ZarnWorld;

/// <summary>
/// Climbs onto or over a wall of any height. The character's motor moves the body: up in the first half, ahead and down in the second. The
/// hands hold the wall's edge during the first half, while it's within reach.
/// </summary>
sealed class ClimbingMotion(bool vaults) : Motion
{
    /// <summary>Distance from the body to the wall's edge at the start, in meters.</summary>
    const float ToEdge = 0.36f;

    /// <summary>Distance that the edge moves back relative to the body, in meters.</summary>
    const float PastEdge = 0.42f;

    const float Reach = 0.56f;

    static readonly Stance Hangs = Stance.Standing with
    {
        Hips = new(0f, -0.02f, -0.04f),
        Trunk = new(-4f, 0f, 0f),
        Head = new(-22f, 0f, 0f),
        Hang = 1f,
        LeftFoot = new(0f, 0.06f, 0.02f),
        RightFoot = new(0f, 0.22f, 0.12f),
        LeftToes = 30f,
        RightToes = 10f,
        LeftFist = 50f,
        RightFist = 50f,
    };
    static readonly Stance Pushes = Stance.Standing with
    {
        Hips = new(0f, -0.10f, -0.06f),
        HipsTurn = new(34f, 0f, 0f),
        Trunk = new(26f, 0f, 0f),
        Head = new(-40f, 0f, 0f),
        Hang = 1f,
        LeftFoot = new(0.02f, 0.10f, -0.10f),
        RightFoot = new(0.08f, 0.46f, 0.22f),
        LeftToes = 30f,
        Knees = 0.5f,
    };
    static readonly Stance Kneels = Stance.Standing with
    {
        Hips = new(0f, -0.44f, -0.05f),
        HipsTurn = new(22f, 0f, 0f),
        Trunk = new(24f, 0f, 0f),
        Head = new(-28f, 0f, 0f),
        LeftFoot = new(0.03f, 0.02f, -0.24f),
        LeftToes = 50f,
        RightFoot = new(0.04f, 0f, 0.12f),
        Knees = 0.3f,
    };
    static readonly Stance Swings = Stance.Standing with
    {
        Hips = new(0.05f, -0.12f, 0f),
        HipsTurn = new(26f, 12f, 16f),
        Trunk = new(18f, -8f, 6f),
        Head = new(-30f, 0f, -10f),
        Hang = 1f,
        LeftFoot = new(0.02f, 0.44f, 0.16f),
        RightFoot = new(0.24f, 0.48f, 0.24f),
        LeftToes = 24f,
        RightToes = 20f,
        Knees = 0.3f,
        RightHand = new(0.34f, -0.24f, 0.14f),
        Elbows = 0.4f,
    };
    static readonly Stance Lands = Stance.Standing with
    {
        Hips = new(0f, -0.26f, 0f),
        HipsTurn = new(20f, 0f, 0f),
        Trunk = new(18f, 0f, 0f),
        Head = new(-24f, 0f, 0f),
        LeftHand = new(0.24f, -0.34f, 0.16f),
        RightHand = new(0.26f, -0.34f, 0.14f),
        LeftFoot = new(0.03f, 0f, 0.12f),
        RightFoot = new(0.03f, 0f, -0.08f),
        RightToes = 12f,
    };

    readonly KeyedMotion body = vaults
        ? new(
            0.75f,
            (0f, Lands with { Hips = new(0f, -0.12f, 0f) }),
            (0.26f, Pushes),
            (0.52f, Swings),
            (0.80f, Lands with { Hang = 0.3f }),
            (0.90f, Lands),
            (1f, Stance.Standing)
        )
        : new(
            1.05f,
            (0f, Lands with { Hips = new(0f, -0.14f, 0f) }),
            (0.14f, Hangs),
            (0.40f, Pushes),
            (0.62f, Kneels),
            (0.74f, Kneels),
            (1f, Stance.Standing)
        );

    public override float SecondsOf(Animator animator) => body.SecondsOf(animator);

    public override void Pose(Pose pose, float share, double seconds, Animator animator)
    {
        body.Pose(pose, share, seconds, animator);
        var top = animator.GetFloat(MotionNames.ClimbHeight);
        var edge = new Vector3(0f, top * (1f - Ease(share, 0f, 0.5f)) + 0.02f, ToEdge - PastEdge * Ease(share, 0.25f, 0.8f));
        foreach (var side in Sides)
        {
            // When vaulting, the right hand lets go first.
            var letsGo = vaults && side.Sign > 0f ? 0.32f : 0.50f;
            var position = edge with { X = side.Sign * 0.20f };
            var away = Vector3.Distance(position, pose.PositionOf(side.UpperArm));
            var weight = Ease(share, 0.02f, 0.24f) * (1f - Ease(share, letsGo, letsGo + 0.16f)) * (1f - Ease(away, Reach, Reach + 0.25f));
            if (weight <= 0f)
                continue;
            var (from, hand) = (pose.PositionOf(side.Hand), pose.RotationOf(side.Hand));
            var (wrist, turn) = HoldingMotion.WristAt(Human.Of(pose.Shape), side.Sign, position, new(0f, 0.25f, 1f), new(0f, 1f, -0.2f));
            pose.PlaceHand(
                side,
                Vector3.Lerp(from, wrist, weight) + new Vector3(0f, 0f, 0.8f * weight * (1f - weight)),
                new(side.Sign * 0.8f, -0.5f, -0.6f),
                Quaternion.Slerp(hand, turn, weight)
            );
        }
    }
}
