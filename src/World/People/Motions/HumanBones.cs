using System.Numerics;

namespace ZarnWorld;

/// <summary>Places of the bones in every human's list, and ways to pose them in the body's own terms.</summary>
static class HumanBones
{
    static readonly SkeletonShape Shape = Human.Man.Shape;

    public static readonly int Spine = Shape.IndexOf("Spine"),
        Chest = Shape.IndexOf("Chest"),
        Neck = Shape.IndexOf("Neck"),
        Head = Shape.IndexOf("Head");

    /// <summary>Left, then right.</summary>
    public static readonly Side[] Sides = [new("Left", -1f), new("Right", 1f)];

    public sealed record Side(string Name, float Sign)
    {
        public readonly int Eye = Of(Name, "Eye"),
            Shoulder = Of(Name, "Shoulder"),
            UpperArm = Of(Name, "UpperArm"),
            LowerArm = Of(Name, "LowerArm"),
            Hand = Of(Name, "Hand"),
            Fingers = Of(Name, "Fingers"),
            FingerTips = Of(Name, "FingerTips"),
            Thumb = Of(Name, "Thumb"),
            UpperLeg = Of(Name, "UpperLeg"),
            LowerLeg = Of(Name, "LowerLeg"),
            Foot = Of(Name, "Foot"),
            Toes = Of(Name, "Toes");

        static int Of(string side, string bone) => Shape.IndexOf(side + bone);
    }

    /// <summary>Degrees about the body's axes: positive x bows forwards, positive y turns to the right, positive z leans to the
    /// left.</summary>
    public static Quaternion Turned(float x, float y, float z) => Rotations.FromEuler(x, y, z);

    /// <summary>The same pose of a limb on either side, told for the right one.</summary>
    public static Quaternion Turned(this Side side, float x, float y, float z) => Rotations.FromEuler(x, y * side.Sign, z * side.Sign);

    /// <summary>Bends the elbow forwards, wherever the arm points; degrees.</summary>
    public static Quaternion Bent(this Side side, float degrees)
    {
        var along = Human.ArmWay * new Vector3(side.Sign, 1f, 1f);
        return Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(along, Vector3.UnitZ)), degrees * (MathF.PI / 180f));
    }

    /// <summary>Turns arm or hand about its own length, the thumb towards the body; degrees.</summary>
    public static Quaternion Twisted(this Side side, float degrees) =>
        Quaternion.CreateFromAxisAngle(Human.ArmWay * new Vector3(side.Sign, 1f, 1f), side.Sign * degrees * (MathF.PI / 180f));

    /// <summary>Closes fingers towards the palm, degrees.</summary>
    public static Quaternion Curled(this Side side, float degrees)
    {
        var mirror = new Vector3(side.Sign, 1f, 1f);
        var axis = Vector3.Cross(Human.Man.HandAlong * mirror, -Human.Man.HandBack * mirror);
        return Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * (MathF.PI / 180f));
    }

    /// <summary>Brings an ankle to its place in the body's space, the knee over the toes.</summary>
    /// <param name="kneeTowards">Where the knee points when the leg hangs straight down from the hips.</param>
    public static void PlaceFoot(this Pose pose, Side side, Vector3 ankle, Quaternion foot, Vector3 kneeTowards)
    {
        var down = Vector3.Transform(-Vector3.UnitY, pose.Rotations[0]);
        var lower = pose.Bend((side.UpperLeg, side.LowerLeg, side.Foot), ankle, down, kneeTowards, 1f);
        pose.Rotations[side.Foot] = Quaternion.Normalize(Quaternion.Conjugate(lower) * foot);
    }

    /// <summary>Brings a wrist to its place in the body's space; half of the hand's own turn is done by the forearm.</summary>
    /// <param name="hand">How the hand's bone is turned there.</param>
    public static void PlaceHand(this Pose pose, Side side, Vector3 wrist, Vector3 elbowTowards, Quaternion hand)
    {
        var lower = pose.BendArm(side, wrist, elbowTowards);
        var along = Vector3.Normalize(pose.Shape.Places[side.Hand] - pose.Shape.Places[side.LowerArm]);
        var turn = Quaternion.Conjugate(lower) * hand;
        var twist = MathF.IEEERemainder(2f * MathF.Atan2(Vector3.Dot(new(turn.X, turn.Y, turn.Z), along), turn.W), MathF.Tau);
        // Nearly turned over, either way round is as good: there the forearm takes no part, or it would jump.
        twist *= 1f - Distance.Ease(MathF.Abs(twist), 1.9f, MathF.PI);
        var half = Quaternion.CreateFromAxisAngle(along, 0.5f * twist);
        pose.Rotations[side.LowerArm] = Quaternion.Normalize(pose.Rotations[side.LowerArm] * half);
        pose.Rotations[side.Hand] = Quaternion.Normalize(Quaternion.Conjugate(lower * half) * hand);
    }

    /// <summary>The same with a hand that follows its forearm.</summary>
    /// <param name="palm">Degrees that the thumb turns towards the body.</param>
    public static void PlaceHand(this Pose pose, Side side, Vector3 wrist, Vector3 elbowTowards, float palm)
    {
        pose.BendArm(side, wrist, elbowTowards);
        pose.Rotations[side.LowerArm] = Quaternion.Normalize(pose.Rotations[side.LowerArm] * side.Twisted(20f + palm * 0.5f));
        pose.Rotations[side.Hand] = side.Twisted(18f + palm * 0.5f);
    }

    /// <summary>Returns how the forearm stands in the body's space.</summary>
    static Quaternion BendArm(this Pose pose, Side side, Vector3 wrist, Vector3 elbowTowards)
    {
        var ahead = Vector3.Transform(Vector3.Normalize(new(0.15f * side.Sign, -0.55f, 0.8f)), pose.RotationOf(Chest));
        return pose.Bend((side.UpperArm, side.LowerArm, side.Hand), wrist, ahead, elbowTowards, -1f);
    }

    /// <summary>Bends a limb so that its end reaches a place; returns how its lower bone stands in the body's space.</summary>
    /// <param name="usual">The way on which the limb mostly points: the joint's direction goes with the limb from there, so that it never
    /// turns over.</param>
    /// <param name="front">1 when the joint points ahead at rest, as knees do, -1 when it points back.</param>
    static Quaternion Bend(
        this Pose pose,
        (int Upper, int Lower, int End) limb,
        Vector3 target,
        Vector3 usual,
        Vector3 towards,
        float front
    )
    {
        var places = pose.Shape.Places;
        var (root, middle, end) = (places[limb.Upper], places[limb.Lower], places[limb.End]);
        var from = pose.PlaceOf(limb.Upper);
        var way = Vector3.Normalize(target - from);
        towards = Vector3.Transform(towards, TwoBones.Between(usual, way));
        var (joint, reached) = TwoBones.Solve(from, Vector3.Distance(root, middle), Vector3.Distance(middle, end), target, towards);
        var hinge = Vector3.Normalize(Vector3.Cross(towards * front, -way));
        var upper = Map(middle - root, joint - from, hinge);
        var lower = Map(end - middle, reached - joint, hinge);
        var above = pose.RotationOf(pose.Shape.Parents[limb.Upper]);
        pose.Rotations[limb.Upper] = Quaternion.Normalize(Quaternion.Conjugate(above) * upper);
        pose.Rotations[limb.Lower] = Quaternion.Normalize(Quaternion.Conjugate(upper) * lower);
        return lower;
    }

    /// <summary>The turn that takes a bone from its rest to a new direction, about the hinge that both bones of a limb share.</summary>
    static Quaternion Map(Vector3 rest, Vector3 now, Vector3 hinge) =>
        Quaternion.Normalize(Rotations.Look(-now, Vector3.Cross(-now, hinge)) * Quaternion.Conjugate(Rotations.Look(-rest, Vector3.UnitZ)));
}
