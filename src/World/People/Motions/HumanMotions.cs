namespace ZarnWorld;

/// <summary>
/// All that people can do. <see cref="MotionNames"/> tell them to; what is named here belongs to motions that no walker's motor knows.
/// </summary>
public static class HumanMotions
{
    // ---- In a seat ----

    public const string Sits = "Sits";

    /// <summary>Metres above the figure's own place.</summary>
    public const string SeatHeight = "SeatHeight";

    /// <summary>The same of what his feet rest on; 0 is the ground, and in a car the legs are stretched.</summary>
    public const string SeatFloor = "SeatFloor";

    /// <summary>Degrees.</summary>
    public const string LeanBack = "LeanBack";

    /// <summary>Closes the hands around something.</summary>
    public const string Holds = "Holds";

    /// <summary>Way from where somebody stands to the seat that he gets into, or from the seat out: metres to his right and ahead, and
    /// degrees that he turns to the right on it.</summary>
    public const string SeatAside = "SeatAside",
        SeatAhead = "SeatAhead",
        SeatTurn = "SeatTurn";

    // ---- Triggers of what people do among each other, also by the motor's custom action ----

    public const string Chat = "Chat",
        LookRound = "LookRound",
        Start = "Start",
        Call = "Call",
        PullDown = "PullDown";

    /// <summary>With radio or phone in the right hand.</summary>
    public const string SpeakIntoRadio = "SpeakIntoRadio",
        SpeakIntoPhone = "SpeakIntoPhone",
        Film = "Film";

    // ---- With a gun in the hands ----

    /// <summary>From 0 to 1: holds it low before the body, though he may aim at any moment.</summary>
    public const string HoldsLow = "HoldsLow";

    // ---- What the motions tell ----

    /// <summary>The feet stand on nothing that they could be kept on: in the air, in a seat.</summary>
    public const string FeetFree = "FeetFree";

    /// <summary>Trunk and arms belong to what the whole body does.</summary>
    internal const string UsesArms = "UsesArms";

    /// <summary>On the ground, until it may get up.</summary>
    internal const string Lies = "Lies";

    /// <summary>How much the left hand is on the thing that the right one holds.</summary>
    internal const string LeftOnWeapon = "LeftOnWeapon";

    /// <summary>Legs and trunk, then what the hands hold, then shots and hits that run through all of it.</summary>
    public static readonly AnimatorController Controller = new(BodyStates.Make(), ArmStates.Make(), JoltStates.Shots(), JoltStates.Hits())
    {
        Defaults = [(MotionNames.CrouchToStand, 1f), (MotionNames.Speed, 1f), (MotionNames.IsGrounded, 1f)],
    };
}
