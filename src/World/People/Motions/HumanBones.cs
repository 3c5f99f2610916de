using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Indices of the bones, which are the same for all humans, and methods that pose them by rotations about the body's axes.
/// </summary>
static class HumanBones
{
    static readonly SkeletonShape Shape = Human.Man.Shape;

    public static readonly int Spine = Shape.IndexOf("Spine");
    public static readonly int Chest = Shape.IndexOf("Chest");
    public static readonly int Neck = Shape.IndexOf("Neck");
    public static readonly int Head = Shape.IndexOf("Head");

    /// <summary>Left, then right.</summary>
    public static readonly Side[] Sides = [new("Left", -1f), new("Right", 1f)];

    public sealed record Side(string Name, float Sign)
    {
        public readonly int Eye = Of(Name, "Eye");
        public readonly int Shoulder = Of(Name, "Shoulder");
        public readonly int UpperArm = Of(Name, "UpperArm");
        public readonly int LowerArm = Of(Name, "LowerArm");
        public readonly int Hand = Of(Name, "Hand");
        public readonly int Fingers = Of(Name, "Fingers");
        public readonly int FingerTips = Of(Name, "FingerTips");
        public readonly int Thumb = Of(Name, "Thumb");
        public readonly int UpperLeg = Of(Name, "UpperLeg");
        public readonly int LowerLeg = Of(Name, "LowerLeg");
        public readonly int Foot = Of(Name, "Foot");
        public readonly int Toes = Of(Name, "Toes");

        static int Of(string side, string bone) => Shape.IndexOf(side + bone);
    }

    /// <summary>
    /// Returns a rotation about the body's axes, in degrees: positive x bends forward, positive y turns right, positive z leans left.
    /// </summary>
    public static Quaternion Rotated(float x, float y, float z) => Rotations.FromEuler(x, y, z);

    /// <summary>Returns the rotation of a limb, given for the right side and mirrored for the left one.</summary>
    public static Quaternion Rotated(this Side side, float x, float y, float z) => Rotations.FromEuler(x, y * side.Sign, z * side.Sign);

    /// <summary>Bends the elbow forward, in degrees, whichever way the arm points.</summary>
    public static Quaternion Bent(this Side side, float degrees)
    {
        var along = Human.ArmDirection * new Vector3(side.Sign, 1f, 1f);
        return Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(along, Vector3.UnitZ)), degrees * (MathF.PI / 180f));
    }

    /// <summary>Twists an arm or hand about its own length, in degrees. Positive values turn the thumb toward the body.</summary>
    public static Quaternion Twisted(this Side side, float degrees) =>
        Quaternion.CreateFromAxisAngle(Human.ArmDirection * new Vector3(side.Sign, 1f, 1f), side.Sign * degrees * (MathF.PI / 180f));

    /// <summary>Curls the fingers toward the palm, in degrees.</summary>
    public static Quaternion Curled(this Side side, float degrees)
    {
        var mirror = new Vector3(side.Sign, 1f, 1f);
        var axis = Vector3.Cross(Human.Man.HandAlong * mirror, -Human.Man.HandBack * mirror);
        return Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * (MathF.PI / 180f));
    }

    /// <summary>Moves an ankle to a position in the body's space.</summary>
    /// <param name="kneeToward">Direction of the knee when the leg hangs straight down from the hips.</param>
    public static void PlaceFoot(this Pose pose, Side side, Vector3 ankle, Quaternion foot, Vector3 kneeToward)
    {
        var down = Vector3.Transform(-Vector3.UnitY, pose.Rotations[0]);
        var lower = pose.Bend((side.UpperLeg, side.LowerLeg, side.Foot), ankle, down, kneeToward, 1f);
        pose.Rotations[side.Foot] = Quaternion.Normalize(Quaternion.Conjugate(lower) * foot);
    }

    /// <summary>Moves a wrist to a position in the body's space. The forearm takes over half of the hand's twist.</summary>
    /// <param name="hand">Rotation of the hand's bone in the body's space.</param>
    public static void PlaceHand(this Pose pose, Side side, Vector3 wrist, Vector3 elbowToward, Quaternion hand)
    {
        var lower = pose.BendArm(side, wrist, elbowToward);
        var along = Vector3.Normalize(pose.Shape.Places[side.Hand] - pose.Shape.Places[side.LowerArm]);
        var turn = Quaternion.Conjugate(lower) * hand;
        var twist = MathF.IEEERemainder(2f * MathF.Atan2(Vector3.Dot(new(turn.X, turn.Y, turn.Z), along), turn.W), MathF.Tau);
        // At half a turn, both directions are equally short, and the forearm could flip from one to the other. So it twists less and
        // less as the hand gets close to half a turn.
        twist *= 1f - Distance.Ease(MathF.Abs(twist), 1.9f, MathF.PI);
        var half = Quaternion.CreateFromAxisAngle(along, 0.5f * twist);
        pose.Rotations[side.LowerArm] = Quaternion.Normalize(pose.Rotations[side.LowerArm] * half);
        pose.Rotations[side.Hand] = Quaternion.Normalize(Quaternion.Conjugate(lower * half) * hand);
    }

    /// <summary>Moves a wrist to a position in the body's space. The hand follows its forearm.</summary>
    /// <param name="palm">How far the thumb turns toward the body, in degrees.</param>
    public static void PlaceHand(this Pose pose, Side side, Vector3 wrist, Vector3 elbowToward, float palm)
    {
        pose.BendArm(side, wrist, elbowToward);
        pose.Rotations[side.LowerArm] = Quaternion.Normalize(pose.Rotations[side.LowerArm] * side.Twisted(20f + palm * 0.5f));
        pose.Rotations[side.Hand] = side.Twisted(18f + palm * 0.5f);
    }

    /// <summary>Returns the rotation of the forearm in the body's space.</summary>
    static Quaternion BendArm(this Pose pose, Side side, Vector3 wrist, Vector3 elbowToward)
    {
        var ahead = Vector3.Transform(Vector3.Normalize(new(0.15f * side.Sign, -0.55f, 0.8f)), pose.RotationOf(Chest));
        return pose.Bend((side.UpperArm, side.LowerArm, side.Hand), wrist, ahead, elbowToward, -1f);
    }

    /// <summary>Bends a limb so that its end reaches a target. Returns the rotation of its lower bone in the body's space.</summary>
    /// <param name="usual">
    /// Usual direction of the limb. The knee or elbow turns with the limb as it leaves this direction, so it never flips.
    /// </param>
    /// <param name="front">1 if the joint points forward at rest, as knees do, −1 if it points backward.</param>
    static Quaternion Bend(this Pose pose, (int Upper, int Lower, int End) limb, Vector3 target, Vector3 usual, Vector3 toward, float front)
    {
        var places = pose.Shape.Places;
        var (root, middle, end) = (places[limb.Upper], places[limb.Lower], places[limb.End]);
        var from = pose.PositionOf(limb.Upper);
        var direction = Vector3.Normalize(target - from);
        toward = Vector3.Transform(toward, TwoBones.Between(usual, direction));
        var (joint, reached) = TwoBones.Solve(from, Vector3.Distance(root, middle), Vector3.Distance(middle, end), target, toward);
        var hinge = Vector3.Normalize(Vector3.Cross(toward * front, -direction));
        var upper = RotationBetween(middle - root, joint - from, hinge);
        var lower = RotationBetween(end - middle, reached - joint, hinge);
        var above = pose.RotationOf(pose.Shape.Parents[limb.Upper]);
        pose.Rotations[limb.Upper] = Quaternion.Normalize(Quaternion.Conjugate(above) * upper);
        pose.Rotations[limb.Lower] = Quaternion.Normalize(Quaternion.Conjugate(upper) * lower);
        return lower;
    }

    /// <summary>
    /// Returns the rotation that takes a bone from its rest to a new direction, about the hinge that both bones of a limb share.
    /// </summary>
    static Quaternion RotationBetween(Vector3 rest, Vector3 now, Vector3 hinge) =>
        Quaternion.Normalize(Rotations.Look(-now, Vector3.Cross(-now, hinge)) * Quaternion.Conjugate(Rotations.Look(-rest, Vector3.UnitZ)));
}
