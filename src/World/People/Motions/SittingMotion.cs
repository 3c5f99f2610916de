using System.Numerics;
using static ZarnWorld.HumanBones;

namespace ZarnWorld;

/// <summary>Sits on a seat. Parameters set its height and how far the character leans back.</summary>
sealed class SittingMotion : Motion
{
    /// <summary>Height of the hip bone above the seat, in meters.</summary>
    public const float HipsAboveSeat = 0.105f;

    /// <summary>Distance from the feet back to the hips, in meters. It lets a character sit down without a step.</summary>
    public const float HipsBehind = 0.40f;

    /// <summary>Height of the ankles above the floor when the feet rest on the pedals, in meters.</summary>
    public const float AnklesAboveFloor = 0.075f;

    /// <summary>How much farther ahead the feet are in a car than on a chair, in meters.</summary>
    const float ToPedals = 0.3f;

    public override float SecondsOf(Animator animator) => 10f;

    public override void Pose(Pose pose, float share, double seconds, Animator animator)
    {
        var breath = MathF.Sin((float)(seconds % 1000.0) * MathF.Tau / 4.1f);
        var slow = MathF.Sin((float)(seconds % 1000.0) * 0.33f);
        var (seat, lean) = (animator.GetFloat(HumanMotions.SeatHeight), animator.GetFloat(HumanMotions.LeanBack));
        var floor = animator.GetFloat(HumanMotions.SeatFloor);
        var ahead = 0.02f + (floor > 0f ? ToPedals : 0f);
        pose.Place = new(0f, seat + HipsAboveSeat, -HipsBehind);
        pose.Rotations[0] = Rotated(-8f - lean * 0.75f, 0f, 0f);
        pose.Rotations[Spine] = Rotated(4f - lean * 0.15f, 0f, 0f);
        pose.Rotations[Chest] = Rotated(5f - lean * 0.10f - 0.8f * breath, 1.5f * slow, 0f);
        pose.Rotations[Neck] = Rotated(2f + lean * 0.45f, 0f, 0f);
        pose.Rotations[Head] = Rotated(-3f + lean * 0.50f + 0.4f * breath, 4f * slow, 0f);
        foreach (var side in Sides)
        {
            var ankle = pose.Shape.Places[side.Foot];
            pose.PlaceFoot(
                side,
                new(side.Sign * 0.135f, ankle.Y + floor, ahead + 0.03f * side.Sign),
                side.Rotated(0f, 9f, 0f),
                new(side.Sign * 0.15f, 1f, 0.6f)
            );
            pose.Rotations[side.Shoulder] = side.Rotated(0f, 0f, -5f);
            // The hands rest on the thighs.
            pose.Rotations[side.UpperArm] = Quaternion.Normalize(Rotated(-14f, 0f, 0f) * side.Rotated(0f, 0f, -17f));
            pose.Rotations[side.LowerArm] = side.Rotated(0f, -20f, 0f) * side.Bent(46f) * side.Twisted(40f);
            if (animator.GetBool(HumanMotions.Holds))
            {
                pose.Rotations[side.Fingers] = side.Curled(68f);
                pose.Rotations[side.FingerTips] = side.Curled(62f);
                pose.Rotations[side.Thumb] = side.Curled(12f);
            }
            pose.Rotations[side.Hand] = side.Twisted(25f);
        }
        Face.Animate(pose, seconds);
    }
}
