using System.Numerics;

namespace ZarnWorld;

/// <summary>Proportions and bones of a man or a woman. Both have the same bones, so they can share all animations.</summary>
public sealed class Human
{
    /// <summary>
    /// Direction of the arms in the bind pose: far enough from the body to fit clothes, and close to how arms usually hang.
    /// </summary>
    internal static readonly Vector3 ArmDirection = Vector3.Normalize(new(0.56f, -0.83f, 0.02f));

    public static readonly Human Man = new(isWoman: false);
    public static readonly Human Woman = new(isWoman: true);

    Human(bool isWoman)
    {
        IsWoman = isWoman;
        Shoulder = new(isWoman ? 0.154f : 0.180f, isWoman ? 1.434f : 1.440f, -0.014f);
        Elbow = Shoulder + ArmDirection * (isWoman ? 0.262f : 0.272f);
        Wrist = Elbow + Vector3.Normalize(ArmDirection + new Vector3(0f, 0f, 0.10f)) * (isWoman ? 0.232f : 0.246f);
        Hip = new(isWoman ? 0.086f : 0.090f, 0.935f, 0f);
        Knee = new(isWoman ? 0.084f : 0.098f, 0.505f, 0.012f);
        Ankle = new(isWoman ? 0.086f : 0.104f, 0.085f, -0.020f);
        Ball = new(Ankle.X + 0.010f, 0.022f, 0.092f);
        Eye = new(0.0322f, 1.6800f, isWoman ? 0.0640f : 0.0650f);
        HandAlong = Vector3.Normalize(Wrist - Elbow);
        HandThumb = Vector3.Normalize(Vector3.UnitZ - HandAlong * HandAlong.Z);
        HandBack = Vector3.Cross(HandThumb, HandAlong);
        if (HandBack.Y < 0f)
            HandBack = -HandBack;
        Shape = new(isWoman ? "Woman" : "Man", Bones());
    }

    public bool IsWoman { get; }
    public SkeletonShape Shape { get; }

    // ---- Joints of the right side, in the bind pose ----

    internal Vector3 Shoulder { get; }
    internal Vector3 Elbow { get; }
    internal Vector3 Wrist { get; }
    internal Vector3 Hip { get; }
    internal Vector3 Knee { get; }
    internal Vector3 Ankle { get; }
    internal Vector3 Ball { get; }
    internal Vector3 Eye { get; }

    /// <summary>Direction from the wrist to the fingertips.</summary>
    internal Vector3 HandAlong { get; }

    /// <summary>Direction to the thumb's side.</summary>
    internal Vector3 HandThumb { get; }

    /// <summary>Direction out of the back of the hand.</summary>
    internal Vector3 HandBack { get; }

    internal float HandSize => IsWoman ? 0.93f : 1.05f;

    internal static Human Of(SkeletonShape shape) => ReferenceEquals(shape, Woman.Shape) ? Woman : Man;

    /// <summary>
    /// Returns the rotation of a hand's bone that points the fingers along one direction and the back of the hand along another.
    /// </summary>
    /// <param name="side">−1 for the left hand, 1 for the right.</param>
    internal Quaternion HandRotation(float side, Vector3 along, Vector3 back)
    {
        var mirror = new Vector3(side, 1f, 1f);
        return Quaternion.Normalize(
            Rotations.Look(along, back) * Quaternion.Inverse(Rotations.Look(HandAlong * mirror, HandBack * mirror))
        );
    }

    internal Vector3 OnHand(float along, float back, float thumb) =>
        Wrist + (HandAlong * along + HandBack * back + HandThumb * thumb) * HandSize;

    List<(string, int, Vector3)> Bones()
    {
        List<(string Name, int Parent, Vector3 Place)> bones =
        [
            ("Hips", -1, new(0f, 0.955f, -0.005f)),
            ("Spine", 0, new(0f, 1.075f, -0.015f)),
            ("Chest", 1, new(0f, 1.235f, -0.020f)),
            ("Neck", 2, new(0f, 1.490f, -0.024f)),
            ("Head", 3, new(0f, 1.575f, -0.008f)),
        ];
        foreach (var (side, sign) in new[] { ("Left", -1f), ("Right", 1f) })
        {
            Add("Eye", 4, Eye);
            var shoulder = Add("Shoulder", 2, new(0.035f, Shoulder.Y - 0.005f, -0.010f));
            var upper = Add("UpperArm", shoulder, Shoulder);
            var lower = Add("LowerArm", upper, Elbow);
            var hand = Add("Hand", lower, Wrist);
            var fingers = Add("Fingers", hand, OnHand(0.088f, 0.002f, 0f));
            Add("FingerTips", fingers, OnHand(0.122f, -0.006f, 0f));
            Add("Thumb", hand, OnHand(0.030f, -0.008f, 0.030f));
            var thigh = Add("UpperLeg", 0, Hip);
            var shin = Add("LowerLeg", thigh, Knee);
            var foot = Add("Foot", shin, Ankle);
            Add("Toes", foot, Ball);

            int Add(string name, int parent, Vector3 place)
            {
                bones.Add((side + name, parent, place with { X = place.X * sign }));
                return bones.Count - 1;
            }
        }
        return bones;
    }
}
