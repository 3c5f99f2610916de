using System.Numerics;
using static ZarnWorld.HumanBones;

namespace ZarnWorld;

/// <summary>
/// A pose of the whole body in a few values, from which the rotations of all joints are computed. Positive rotations, in degrees, bend
/// forward (X), turn right (Y), and lean left (Z). The X of hands and feet points outward, so the same values fit both sides.
/// </summary>
readonly record struct Stance
{
    /// <summary>Offset from the standing position, in meters.</summary>
    public Vector3 Hips { get; init; }

    public Vector3 HipsTurn { get; init; }

    /// <summary>Rotation of spine and chest together.</summary>
    public Vector3 Trunk { get; init; }

    public Vector3 Head { get; init; }

    // Position of the wrist relative to the shoulder, in the chest's space.
    public Vector3 LeftHand { get; init; }
    public Vector3 RightHand { get; init; }

    // How far the thumb turns toward the body, in degrees.
    public float LeftPalm { get; init; }
    public float RightPalm { get; init; }

    // How far the fingers are curled, in degrees.
    public float LeftFist { get; init; }
    public float RightFist { get; init; }

    /// <summary>How far the elbows point outward. At 0, they point mostly back and down.</summary>
    public float Elbows { get; init; }

    // Offset of the ankle from its standing position, in meters.
    public Vector3 LeftFoot { get; init; }
    public Vector3 RightFoot { get; init; }

    // How far the toes point down, in degrees.
    public float LeftToes { get; init; }
    public float RightToes { get; init; }

    /// <summary>How far the knees point outward. At 0, they point straight ahead.</summary>
    public float Knees { get; init; }

    /// <summary>How much the feet move with the hips: 0 leaves them on the ground, 1 makes them hang from the hips.</summary>
    public float Hang { get; init; }

    public float EyesClosed { get; init; }

    /// <summary>Minimum height of an ankle, in meters, so no foot goes through the ground.</summary>
    const float LowestAnkle = 0.07f;

    public static readonly Stance Standing = new()
    {
        Hips = new(0f, -0.012f, 0f),
        LeftHand = new(0.07f, -0.50f, 0.05f),
        RightHand = new(0.07f, -0.50f, 0.05f),
        LeftFist = 20f,
        RightFist = 20f,
        Knees = 0.16f,
    };

    public Stance Mirrored() =>
        this with
        {
            Hips = Hips with { X = -Hips.X },
            HipsTurn = Other(HipsTurn),
            Trunk = Other(Trunk),
            Head = Other(Head),
            LeftHand = RightHand,
            RightHand = LeftHand,
            LeftPalm = RightPalm,
            RightPalm = LeftPalm,
            LeftFist = RightFist,
            RightFist = LeftFist,
            LeftFoot = RightFoot,
            RightFoot = LeftFoot,
            LeftToes = RightToes,
            RightToes = LeftToes,
        };

    static Vector3 Other(Vector3 turn) => new(turn.X, -turn.Y, -turn.Z);

    public void ApplyTo(Pose pose)
    {
        pose.Place = pose.Shape.Places[0] + Hips;
        pose.Rotations[0] = Rotated(HipsTurn.X, HipsTurn.Y, HipsTurn.Z);
        pose.Rotations[Spine] = Rotated(Trunk.X * 0.45f, Trunk.Y * 0.4f, Trunk.Z * 0.45f);
        pose.Rotations[Chest] = Rotated(Trunk.X * 0.55f, Trunk.Y * 0.6f, Trunk.Z * 0.55f);
        pose.Rotations[Neck] = Rotated(Head.X * 0.4f, Head.Y * 0.4f, Head.Z * 0.4f);
        pose.Rotations[HumanBones.Head] = Rotated(Head.X * 0.6f, Head.Y * 0.6f, Head.Z * 0.6f);
        pose.Face[Face.CloseEyes] = MathF.Max(pose.Face[Face.CloseEyes], EyesClosed);
        Arm(pose, Sides[0], LeftHand, LeftPalm, LeftFist);
        Arm(pose, Sides[1], RightHand, RightPalm, RightFist);
        Leg(pose, Sides[0], LeftFoot, LeftToes);
        Leg(pose, Sides[1], RightFoot, RightToes);
    }

    void Arm(Pose pose, Side side, Vector3 hand, float palm, float fist)
    {
        var chest = pose.RotationOf(Chest);
        pose.Rotations[side.Shoulder] = side.Rotated(0f, 0f, -4f);
        var elbow = Vector3.Transform(new(side.Sign * (0.35f + Elbows), -0.5f, -0.8f), chest);
        pose.PlaceHand(side, pose.PositionOf(side.UpperArm) + Vector3.Transform(hand with { X = hand.X * side.Sign }, chest), elbow, palm);
        pose.Rotations[side.Fingers] = side.Curled(fist);
        pose.Rotations[side.FingerTips] = side.Curled(fist * 0.9f);
        pose.Rotations[side.Thumb] = side.Curled(fist * 0.15f);
    }

    void Leg(Pose pose, Side side, Vector3 foot, float toes)
    {
        var rest = pose.Shape.Places[side.Foot];
        var turn = side.Rotated(toes, 8f, 0f);
        // Toes on the ground stay in place while the heel comes up.
        var ball = pose.Shape.Places[side.Toes] with { Y = 0f };
        var lifted = toes > 0f ? ball + Vector3.Transform(rest - ball, Rotated(toes, 0f, 0f)) : rest;
        var position = Vector3.Lerp(lifted, rest, Hang) + foot with { X = foot.X * side.Sign };
        var knee = new Vector3(side.Sign * Knees, 0f, 1f);
        var hips = pose.Rotations[0];
        if (Hang > 0f)
        {
            var middle = pose.Shape.Places[0];
            position = Vector3.Lerp(position, pose.Place + Vector3.Transform(position - middle, hips), Hang);
            turn = Quaternion.Slerp(turn, hips * turn, Hang);
        }
        position.Y = MathF.Max(position.Y, LowestAnkle);
        pose.PlaceFoot(side, position, turn, Vector3.Transform(knee, hips));
        pose.Rotations[side.Toes] = Rotated(MathF.Max(-toes, -60f) * (1f - Hang), 0f, 0f);
    }
}
