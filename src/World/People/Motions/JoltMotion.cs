using System.Numerics;
using static ZarnWorld.HumanBones;

namespace ZarnWorld;

/// <summary>A hit or the recoil of a shot, added to whatever the body is doing.</summary>
/// <param name="isShot">True for the recoil of the character's own weapon, false for a hit.</param>
sealed class JoltMotion(bool isShot) : Motion
{
    const float ShotSeconds = 0.30f;
    const float HitSeconds = 0.6f;

    /// <summary>How far the arms fly up, in degrees, by weapon type: pistol, rifle, shotgun, sniper rifle.</summary>
    static readonly float[] Kicks = [13f, 5f, 17f, 14f];

    public override float SecondsOf(Animator animator) => isShot ? ShotSeconds : HitSeconds;

    public override void Pose(Pose pose, float share, double seconds, Animator animator)
    {
        // Rises quickly and returns slowly.
        var strength = MathF.Exp((isShot ? -2.2f : -2.6f) * share) * Distance.Ease(share, 0f, 0.12f) * (1f - share);
        if (isShot)
            Kick(pose, strength * Kicks[Math.Clamp(animator.GetInteger(MotionNames.GunType), 0, Kicks.Length - 1)]);
        else
            Flinch(pose, strength * 2.3f, animator.GetFloat(MotionNames.GetHitAngle) * (MathF.PI / 180f));
    }

    static void Kick(Pose pose, float degrees)
    {
        Add(pose, Chest, Rotated(-degrees * 0.30f, degrees * 0.25f, 0f));
        foreach (var side in Sides)
        {
            Add(pose, side.UpperArm, Rotated(-degrees, 0f, 0f));
            Add(pose, side.Hand, Rotated(-degrees * 0.5f, 0f, 0f));
        }
        Add(pose, Head, Rotated(degrees * 0.25f, 0f, 0f));
    }

    /// <summary>Pushes the body away from a hit.</summary>
    /// <param name="from">Direction that the hit comes from, in radians.</param>
    static void Flinch(Pose pose, float strength, float from)
    {
        var (aside, ahead) = MathF.SinCos(from);
        var push = new Vector3(-aside, 0f, -ahead) * strength;
        pose.Place += push * 0.09f - new Vector3(0f, 0.05f * strength, 0f);
        Add(pose, 0, Rotated(push.Z * 8f, push.X * 10f, -push.X * 7f));
        Add(pose, Spine, Rotated(push.Z * 13f, -push.X * 8f, -push.X * 11f));
        Add(pose, Chest, Rotated(push.Z * 16f, -push.X * 14f, -push.X * 12f));
        Add(pose, Head, Rotated(-push.Z * 16f + 6f * strength, 0f, push.X * 16f));
        foreach (var side in Sides)
            Add(pose, side.UpperArm, side.Rotated(-10f * strength, 0f, 16f * strength));
        pose.Face[Face.CloseEyes] = MathF.Max(pose.Face[Face.CloseEyes], strength);
        pose.Face[Face.AngryMouth] = MathF.Max(pose.Face[Face.AngryMouth], strength);
    }

    static void Add(Pose pose, int bone, Quaternion turn) => pose.Rotations[bone] = Quaternion.Normalize(turn * pose.Rotations[bone]);
}
