namespace ZarnWorld;

/// <summary>Movement of legs, trunk, and arms at one pace. Between two paces, all values are interpolated.</summary>
readonly record struct Gait
{
    /// <summary>Speed that the gait is made for, in m/s.</summary>
    public float Pace { get; init; }

    /// <summary>Duration of a cycle of two steps, in seconds.</summary>
    public float CycleSeconds { get; init; }

    /// <summary>Share of the cycle during which each foot stands. Below one half, both feet are in the air for a moment.</summary>
    public float StanceShare { get; init; }

    /// <summary>Share of a standing foot's path that lies in front of the hips.</summary>
    public float Front { get; init; }

    /// <summary>How far a swinging foot goes beyond the path of a standing one, as a share of that path.</summary>
    public float Reach { get; init; }

    /// <summary>How far the toes are up when the foot lands, in degrees.</summary>
    public float Landing { get; init; }

    /// <summary>How far the heel is up when the foot lifts off, in degrees.</summary>
    public float Leaving { get; init; }

    /// <summary>How far the lower leg swings up behind the body, in degrees.</summary>
    public float Flick { get; init; }

    /// <summary>Height of a swinging foot behind the hips, in meters.</summary>
    public float Kick { get; init; }

    /// <summary>Height of a swinging foot as it passes the hips, in meters.</summary>
    public float Lift { get; init; }

    /// <summary>How much lower the hips are than when standing, in meters.</summary>
    public float Dip { get; init; }

    /// <summary>Amplitude of the hips' vertical movement, in meters.</summary>
    public float Bounce { get; init; }

    /// <summary>Progress of the cycle, 0 to 0.5, at which the hips are lowest. Half a cycle later, they are lowest again.</summary>
    public float Lowest { get; init; }

    /// <summary>Amplitude of the hips' sideways movement, in meters.</summary>
    public float Sway { get; init; }

    /// <summary>Forward lean of the whole trunk, in degrees.</summary>
    public float Lean { get; init; }

    /// <summary>Additional forward lean of the upper trunk, in degrees.</summary>
    public float UpperLean { get; init; }

    /// <summary>Rotation of the hips, in degrees.</summary>
    public float Turn { get; init; }

    /// <summary>Rotation of the shoulders against the hips, in degrees.</summary>
    public float Twist { get; init; }

    /// <summary>How far the hip drops on the side of the swinging leg, in degrees.</summary>
    public float Drop { get; init; }

    /// <summary>Forward swing of the upper arm, in degrees.</summary>
    public float ArmAhead { get; init; }

    /// <summary>Backward swing of the upper arm, in degrees.</summary>
    public float ArmBack { get; init; }

    /// <summary>Bend of the elbow, in degrees.</summary>
    public float Elbow { get; init; }

    /// <summary>How much the bend of the elbow varies, in degrees.</summary>
    public float ElbowSwing { get; init; }

    /// <summary>How far the fingers are curled, in degrees.</summary>
    public float Fist { get; init; }

    static readonly Gait Stroll = new()
    {
        Pace = 0.5f,
        CycleSeconds = 1.36f,
        StanceShare = 0.65f,
        Front = 0.48f,
        Reach = 0.13f,
        Landing = 12f,
        Leaving = 30f,
        Kick = 0.03f,
        Lift = 0.012f,
        Dip = 0.018f,
        Bounce = 0.008f,
        Lowest = 0.055f,
        Sway = 0.024f,
        Lean = 2f,
        UpperLean = 1f,
        Turn = 3f,
        Twist = 3f,
        Drop = 2.5f,
        ArmAhead = 9f,
        ArmBack = 7f,
        Elbow = 14f,
        ElbowSwing = 6f,
        Fist = 20f,
    };
    static readonly Gait Walk = Stroll with
    {
        Pace = 1.6f,
        CycleSeconds = 0.98f,
        StanceShare = 0.60f,
        Front = 0.47f,
        Landing = 20f,
        Leaving = 50f,
        Kick = 0.050f,
        Lift = 0.015f,
        Dip = 0.036f,
        Bounce = 0.018f,
        Sway = 0.020f,
        Lean = 3f,
        Turn = 6f,
        Twist = 7f,
        Drop = 3.5f,
        ArmAhead = 24f,
        ArmBack = 18f,
        ElbowSwing = 16f,
    };
    static readonly Gait Jog = new()
    {
        Pace = 2.6f,
        CycleSeconds = 0.74f,
        StanceShare = 0.36f,
        Front = 0.42f,
        Reach = 0.25f,
        Landing = 8f,
        Leaving = 52f,
        Flick = 18f,
        Kick = 0.16f,
        Lift = 0.05f,
        Dip = 0.038f,
        Bounce = 0.030f,
        Lowest = 0.17f,
        Sway = 0.012f,
        Lean = 6f,
        UpperLean = 2f,
        Turn = 7f,
        Twist = 10f,
        Drop = 3.5f,
        ArmAhead = 20f,
        ArmBack = 30f,
        Elbow = 82f,
        ElbowSwing = 14f,
        Fist = 48f,
    };
    static readonly Gait Run = Jog with
    {
        Pace = 4.2f,
        CycleSeconds = 0.68f,
        StanceShare = 0.25f,
        Front = 0.38f,
        Reach = 0.40f,
        Landing = 6f,
        Leaving = 58f,
        Flick = 34f,
        Kick = 0.27f,
        Lift = 0.13f,
        Dip = 0.030f,
        Bounce = 0.040f,
        Lowest = 0.12f,
        Lean = 13f,
        Turn = 9f,
        Twist = 14f,
        ArmAhead = 26f,
        ArmBack = 46f,
        Elbow = 92f,
        ElbowSwing = 18f,
    };
    static readonly Gait Sprint = Run with
    {
        Pace = 6.2f,
        CycleSeconds = 0.58f,
        StanceShare = 0.20f,
        Front = 0.36f,
        Reach = 0.48f,
        Landing = 2f,
        Leaving = 62f,
        Flick = 34f,
        Kick = 0.36f,
        Lift = 0.22f,
        Dip = 0.034f,
        Lowest = 0.10f,
        Lean = 20f,
        Turn = 11f,
        Twist = 18f,
        ArmAhead = 42f,
        ArmBack = 58f,
        Elbow = 96f,
        ElbowSwing = 26f,
    };
    static readonly Gait[] Upright = [Stroll, Walk, Jog, Run, Sprint];

    static readonly Gait Creep = Walk with
    {
        Pace = 0.5f,
        CycleSeconds = 1.30f,
        StanceShare = 0.66f,
        Landing = 6f,
        Leaving = 26f,
        Kick = 0.05f,
        Lift = 0.03f,
        Dip = 0.30f,
        Bounce = 0.006f,
        Lean = 16f,
        UpperLean = 12f,
        Turn = 3f,
        Twist = 4f,
        ArmAhead = 10f,
        ArmBack = 6f,
        Elbow = 52f,
        ElbowSwing = 6f,
        Fist = 30f,
    };
    static readonly Gait[] Crouched =
    [
        Creep,
        Creep with
        {
            Pace = 1.5f,
            CycleSeconds = 0.88f,
            StanceShare = 0.60f,
            Landing = 10f,
            Leaving = 40f,
            Kick = 0.08f,
            Bounce = 0.014f,
            Turn = 7f,
            Twist = 8f,
            ArmAhead = 18f,
            ArmBack = 12f,
        },
        Creep with
        {
            Pace = 3.2f,
            CycleSeconds = 0.64f,
            StanceShare = 0.42f,
            Landing = 6f,
            Leaving = 48f,
            Kick = 0.14f,
            Lift = 0.05f,
            Dip = 0.26f,
            Bounce = 0.022f,
            Lean = 22f,
            Turn = 8f,
            Twist = 12f,
            ArmAhead = 22f,
            ArmBack = 30f,
            Elbow = 80f,
        },
    ];

    /// <param name="upright">0 for crouched, 1 for standing.</param>
    public static Gait At(float pace, float upright)
    {
        if (upright >= 1f)
            return At(Upright, pace);
        var low = At(Crouched, pace);
        return upright <= 0f ? low : FloatBlend.Between(low, At(Upright, pace), upright);
    }

    static Gait At(Gait[] gaits, float pace)
    {
        var next = 1;
        while (next < gaits.Length - 1 && gaits[next].Pace < pace)
            next++;
        var share = (pace - gaits[next - 1].Pace) / (gaits[next].Pace - gaits[next - 1].Pace);
        return FloatBlend.Between(gaits[next - 1], gaits[next], Math.Clamp(share, 0f, 1f));
    }
}
