namespace ZarnWorld;

/// <summary>All that people can do so far, and the parameters that tell them to.</summary>
public static class HumanMotions
{
    /// <summary>Metres a second that they walk.</summary>
    public const string WalkSpeed = "WalkSpeed";
    public const string Sits = "Sits";
    /// <summary>Metres above the figure's own place.</summary>
    public const string SeatHeight = "SeatHeight";
    /// <summary>Degrees.</summary>
    public const string LeanBack = "LeanBack";
    /// <summary>Closes the hands around something.</summary>
    public const string Holds = "Holds";
    /// <summary>The feet stand on nothing that they could be kept on: in the air, in a seat.</summary>
    public const string FeetFree = "FeetFree";
    /// <summary>At this speed the feet stay where they stand.</summary>
    public const float WalkingSpeed = 1.4f;

    public static readonly AnimatorController Controller = Make();

    static AnimatorController Make()
    {
        AnimatorState stand = new("Stand", new StandingMotion()), walk = new("Walk", new WalkingMotion(WalkingSpeed)),
            sit = new("Sit", new SittingMotion());
        // A walk begins while one foot stands below the hips and the other swings past it; it may end at any moment.
        stand.Transitions.Add(new("Walk", 0.12f, new AnimatorCondition(WalkSpeed, AnimatorConditionKind.Above, 0.1f))
        {
            Into = 0.3f,
        });
        walk.Transitions.Add(new("Stand", 0.25f, new AnimatorCondition(WalkSpeed, AnimatorConditionKind.Below, 0.1f)));
        sit.Transitions.Add(new("Stand", 0.8f, new AnimatorCondition(Sits, AnimatorConditionKind.False)));
        return new(new AnimatorLayer("Body", stand, walk, sit)
        {
            Transitions = { new("Sit", 0.8f, new AnimatorCondition(Sits, AnimatorConditionKind.True)) },
        });
    }
}
