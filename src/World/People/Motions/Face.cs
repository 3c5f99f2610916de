using static ZarnWorld.HumanBones;

namespace ZarnWorld;

/// <summary>What a living face does by itself.</summary>
static class Face
{
    /// <summary>In the order of all faces' shapes.</summary>
    public const int Angry = 1,
        CloseEyes = 2,
        Aim = 5,
        AngryMouth = 6,
        Happy = 7;
    const double BlinkEvery = 3.4,
        GlanceEvery = 2.3;
    const float BlinkSeconds = 0.16f;

    public static void Live(Pose pose, double seconds)
    {
        var blink = Math.Floor(seconds / BlinkEvery);
        var into = (float)(seconds - blink * BlinkEvery - Unlike(blink) * (BlinkEvery - 0.3));
        if (into is > 0f and < BlinkSeconds)
            pose.Face[CloseEyes] = MathF.Sin(into / BlinkSeconds * MathF.PI);

        // Eyes jump from one thing to the next; between two they hold still.
        var glance = Math.Floor(seconds / GlanceEvery);
        var (aside, up) = ((float)(Unlike(glance) - 0.5) * 13f, (float)(Unlike(glance + 0.5) - 0.5) * 5f);
        if (Unlike(glance + 7.0) < 0.5)
            (aside, up) = (0f, 0f);
        foreach (var side in Sides)
            pose.Rotations[side.Eye] = Turned(up, aside, 0f);
    }

    /// <summary>Nobody smiles along a barrel.</summary>
    public static void Concentrate(Pose pose, Animator animator)
    {
        var aims = animator.GetFloat(MotionNames.IdleToAim);
        if (aims <= 0f)
            return;
        (pose.Face[Angry], pose.Face[AngryMouth], pose.Face[Aim]) = (0.8f * aims, 0.9f * aims, 0.3f * aims);
        pose.Face[Happy] *= 1f - aims;
    }

    /// <summary>0..1, another one for each number, the same for the same.</summary>
    public static double Unlike(double number)
    {
        var mixed = Math.Sin(number * 12.9898 + 4.1) * 43758.5453;
        return mixed - Math.Floor(mixed);
    }
}
