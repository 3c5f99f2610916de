using static ZarnWorld.HumanBones;

namespace ZarnWorld;

/// <summary>Involuntary movements of a face, such as blinking, and its expression while aiming.</summary>
static class Face
{
    // Indices of the blend shapes, as listed in FaceShapes.
    public const int Angry = 1;
    public const int CloseEyes = 2;
    public const int Aim = 5;
    public const int AngryMouth = 6;
    public const int Happy = 7;

    /// <summary>Average time between two blinks, in seconds.</summary>
    const double BlinkEvery = 3.4;

    /// <summary>Seconds between two glances.</summary>
    const double GlanceEvery = 2.3;

    const float BlinkSeconds = 0.16f;

    public static void Animate(Pose pose, double seconds)
    {
        var blink = Math.Floor(seconds / BlinkEvery);
        var into = (float)(seconds - blink * BlinkEvery - Hash(blink) * (BlinkEvery - 0.3));
        if (into is > 0f and < BlinkSeconds)
            pose.Face[CloseEyes] = MathF.Sin(into / BlinkSeconds * MathF.PI);

        // Eyes jump from one thing to the next, and hold still in between.
        var glance = Math.Floor(seconds / GlanceEvery);
        var (aside, up) = ((float)(Hash(glance) - 0.5) * 13f, (float)(Hash(glance + 0.5) - 0.5) * 5f);
        if (Hash(glance + 7.0) < 0.5)
        {
            aside = 0f;
            up = 0f;
        }
        foreach (var side in Sides)
            pose.Rotations[side.Eye] = Rotated(up, aside, 0f);
    }

    /// <summary>Replaces a smile with a look of concentration while the character aims.</summary>
    public static void Concentrate(Pose pose, Animator animator)
    {
        var aims = animator.GetFloat(MotionNames.IdleToAim);
        if (aims <= 0f)
            return;
        pose.Face[Angry] = 0.8f * aims;
        pose.Face[AngryMouth] = 0.9f * aims;
        pose.Face[Aim] = 0.3f * aims;
        pose.Face[Happy] *= 1f - aims;
    }

    /// <summary>Returns a pseudorandom value from 0 to 1, always the same for the same number.</summary>
    public static double Hash(double number)
    {
        var mixed = Math.Sin(number * 12.9898 + 4.1) * 43758.5453;
        return mixed - Math.Floor(mixed);
    }
}
