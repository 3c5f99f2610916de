namespace ZarnWorld;

/// <summary>How legs, trunk and arms go at one pace. Between two paces all figures flow into each other.</summary>
readonly record struct Gait
{
    /// <summary>Metres a second that it is made for.</summary>
    public float Pace { get; init; }

    /// <summary>Seconds of two steps.</summary>
    public float Round { get; init; }

    /// <summary>Share of the round that each foot stands; below a half both are in the air for a moment.</summary>
    public float Stands { get; init; }

    /// <summary>Share of a standing foot's way that lies before the hips.</summary>
    public float Front { get; init; }

    /// <summary>How far a swinging foot goes beyond the way of a standing one, as a share of it.</summary>
    public float Reach { get; init; }

    /// <summary>Degrees: toes up at landing, heel up at leaving, and how far the lower leg flies up behind.</summary>
    public float Landing { get; init; }
    public float Leaving { get; init; }
    public float Flick { get; init; }

    /// <summary>Metres that a swinging foot rises: behind the hips, and passing them.</summary>
    public float Kick { get; init; }
    public float Lift { get; init; }

    /// <summary>Metres that the hips are lower than at ease, that they go up and down about it, and when they are lowest.</summary>
    public float Dip { get; init; }
    public float Bounce { get; init; }
    public float Lowest { get; init; }
    public float Sway { get; init; }

    /// <summary>Degrees of the whole trunk ahead, and of its upper half alone.</summary>
    public float Lean { get; init; }
    public float Bow { get; init; }

    /// <summary>Degrees of hips and shoulders against each other, and that a free hip drops.</summary>
    public float Turn { get; init; }
    public float Twist { get; init; }
    public float Drop { get; init; }

    /// <summary>Degrees of the upper arm ahead and back, of the elbow, and how far it opens and closes.</summary>
    public float ArmAhead { get; init; }
    public float ArmBack { get; init; }
    public float Elbow { get; init; }
    public float ElbowSwing { get; init; }
    public float Fist { get; init; }

    static readonly Gait Stroll = new()
    {
        Pace = 0.5f,
        Round = 1.36f,
        Stands = 0.65f,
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
        Bow = 1f,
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
        Round = 0.98f,
        Stands = 0.60f,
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
        Round = 0.74f,
        Stands = 0.36f,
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
        Bow = 2f,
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
        Round = 0.68f,
        Stands = 0.25f,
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
        Round = 0.58f,
        Stands = 0.20f,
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
        Round = 1.30f,
        Stands = 0.66f,
        Landing = 6f,
        Leaving = 26f,
        Kick = 0.05f,
        Lift = 0.03f,
        Dip = 0.30f,
        Bounce = 0.006f,
        Lean = 16f,
        Bow = 12f,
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
            Round = 0.88f,
            Stands = 0.60f,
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
            Round = 0.64f,
            Stands = 0.42f,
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

    /// <param name="upright">0 crouched, 1 standing.</param>
    public static Gait At(float pace, float upright)
    {
        if (upright >= 1f)
            return At(Upright, pace);
        var low = At(Crouched, pace);
        return upright <= 0f ? low : Mixed.Between(low, At(Upright, pace), upright);
    }

    static Gait At(Gait[] gaits, float pace)
    {
        var next = 1;
        while (next < gaits.Length - 1 && gaits[next].Pace < pace)
            next++;
        var share = (pace - gaits[next - 1].Pace) / (gaits[next].Pace - gaits[next - 1].Pace);
        return Mixed.Between(gaits[next - 1], gaits[next], Math.Clamp(share, 0f, 1f));
    }
}
