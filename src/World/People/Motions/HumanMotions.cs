using static ZarnEngine.AnimatorConditionKind;

namespace ZarnWorld;

/// <summary>All that people can do, and how one thing follows the other. <see cref="MotionNames"/> tell them to.</summary>
public static class HumanMotions
{
    public const string Sits = "Sits";
    /// <summary>Metres above the figure's own place.</summary>
    public const string SeatHeight = "SeatHeight";
    /// <summary>Degrees.</summary>
    public const string LeanBack = "LeanBack";
    /// <summary>Closes the hands around something.</summary>
    public const string Holds = "Holds";
    /// <summary>The feet stand on nothing that they could be kept on: in the air, in a seat.</summary>
    public const string FeetFree = "FeetFree";
    /// <summary>How much the left hand is on the thing that the right one holds.</summary>
    internal const string LeftOnWeapon = "LeftOnWeapon";

    /// <summary>Metres a second at which a body begins to go.</summary>
    const float Goes = 0.12f;

    public static readonly AnimatorController Controller = Make();

    static AnimatorController Make()
    {
        AnimatorState stand = new("Stand", new StandingMotion()), go = new("Go", new GoingMotion()), sit = new("Sit", new SittingMotion());
        // It sets out while one foot stands below the hips and the other swings past it; it may stop at any moment.
        foreach (var way in (string[])[MotionNames.MovementX, MotionNames.MovementZ])
        {
            stand.Transitions.Add(new("Go", 0.14f, new AnimatorCondition(way, Above, Goes)) { Into = 0.3f });
            stand.Transitions.Add(new("Go", 0.14f, new AnimatorCondition(way, Below, -Goes)) { Into = 0.3f });
        }
        go.Transitions.Add(new("Stand", 0.28f, new(MotionNames.MovementX, Below, Goes), new(MotionNames.MovementX, Above, -Goes),
            new(MotionNames.MovementZ, Below, Goes), new(MotionNames.MovementZ, Above, -Goes)));
        sit.Transitions.Add(new("Stand", 0.8f, new AnimatorCondition(Sits, False)));
        var body = new AnimatorLayer("Body", stand, go, sit) { Transitions = { new("Sit", 0.8f, new AnimatorCondition(Sits, True)) } };
        var arms = new AnimatorLayer("Arms", new AnimatorState("Hold", new HoldingMotion())) { Bones = ["Spine"] };
        return new(body, arms) { Defaults = [(MotionNames.CrouchToStand, 1f), (MotionNames.Speed, 1f)] };
    }
}
