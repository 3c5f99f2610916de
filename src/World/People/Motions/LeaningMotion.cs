/*
 * Poses the body from the hips up to the head, then legs and arms, and finally the face. That
 * order matters: each hand is placed from the shoulder's position and the chest's rotation, which
 * depend on the joints set before.
 */
using System.Numerics;
using static ZarnWorld.HumanBones;

namespace ZarnWorld;

/// <summary>Stands flat against a wall, looking toward the end where the character could lean out.</summary>
sealed class LeaningMotion : Motion
{
    public override float SecondsOf(Animator animator) => 10f;

    public override void Pose(Pose pose, float share, double seconds, Animator animator)
    {
        // One breath takes 2.9 seconds; the remainder keeps the float precise after long running
        // times.
        var breath = MathF.Sin((float)(seconds % 1000.0) * MathF.Tau / 2.9f);
        // The body faces away from the wall, so its right is the wall's left.
        var to = -animator.GetFloat(MotionNames.CoverDirection);
        pose.Place = pose.Shape.Places[0] + new Vector3(to * 0.02f, -0.045f, -0.06f);
        pose.Rotations[0] = Rotated(-4f, 0f, 0f);
        pose.Rotations[Spine] = Rotated(0.4f * breath, 0f, -to * 2f);
        // With CoverDirection at -1, to is 1, and chest, neck and head turn 4 + 24 + 34 = 62
        // degrees to the right.
        pose.Rotations[Chest] = Rotated(-1f - 1.2f * breath, to * 4f, -to * 2f);
        pose.Rotations[Neck] = Rotated(2f, to * 24f, 0f);
        pose.Rotations[Head] = Rotated(1f, to * 34f, 0f);
        foreach (var side in Sides)
        {
            var rest = pose.Shape.Places[side.Foot];
            // The foot on the side looked toward stands 0.15 m ahead, the other 0.09 m.
            pose.PlaceFoot(
                side,
                rest + new Vector3(side.Sign * 0.05f, 0f, side.Sign * to > 0f ? 0.15f : 0.09f),
                side.Rotated(0f, 14f, 0f),
                new(side.Sign * 0.25f, 0f, 1f)
            );
            var chest = pose.RotationOf(Chest);
            pose.PlaceHand(
                side,
                pose.PositionOf(side.UpperArm) + Vector3.Transform(new(side.Sign * 0.13f, -0.48f, -0.02f), chest),
                new(side.Sign, -0.2f, -0.4f),
                -50f
            );
            pose.Rotations[side.Fingers] = side.Curled(10f);
            pose.Rotations[side.FingerTips] = side.Curled(10f);
        }
        Face.Animate(pose, seconds);
        Face.Concentrate(pose, animator);
    }
}
