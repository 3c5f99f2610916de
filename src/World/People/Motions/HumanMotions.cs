namespace ZarnWorld;

/// <summary>
/// All animations of people. Most parameters are named in <see cref="MotionNames"/>; those named here are for animations that
/// <c>CharacterMotor</c> doesn't control.
/// </summary>
public static class HumanMotions
{
    // ---- In a seat ----

    public const string Sits = "Sits";

    /// <summary>Height of the seat above the figure's position, in meters.</summary>
    public const string SeatHeight = "SeatHeight";

    /// <summary>
    /// Height of the floor under the feet, in meters above the figure's position. Above 0, the legs are stretched forward as in a car.
    /// </summary>
    public const string SeatFloor = "SeatFloor";

    /// <summary>In degrees.</summary>
    public const string LeanBack = "LeanBack";

    /// <summary>True while the hands are closed, for example around a steering wheel.</summary>
    public const string Holds = "Holds";

    /// <summary>Distance to the right, in meters, that a character covers while getting into or out of a seat.</summary>
    public const string SeatAside = "SeatAside";

    /// <summary>Distance ahead, in meters, that a character covers while getting into or out of a seat.</summary>
    public const string SeatAhead = "SeatAhead";

    /// <summary>Rotation to the right, in degrees, while getting into or out of a seat.</summary>
    public const string SeatTurn = "SeatTurn";

    // ---- Triggers for interactions between people; also available as the motor's custom action ----

    public const string Chat = "Chat";
    public const string LookRound = "LookRound";
    public const string Start = "Start";
    public const string Call = "Call";
    public const string PullDown = "PullDown";

    // With a radio or phone in the right hand.
    public const string SpeakIntoRadio = "SpeakIntoRadio";
    public const string SpeakIntoPhone = "SpeakIntoPhone";
    public const string Film = "Film";

    // ---- With a gun in the hands ----

    /// <summary>How low the gun is held in front of the body, 0 to 1. The character may still aim at any moment.</summary>
    public const string HoldsLow = "HoldsLow";

    // ---- Set by the animations ----

    /// <summary>True while the feet aren't kept on the ground, as in the air or while getting into a car.</summary>
    public const string FeetFree = "FeetFree";

    /// <summary>True while an animation of the whole body also moves the trunk and arms.</summary>
    internal const string UsesArms = "UsesArms";

    /// <summary>True from the start of a fall until the character gets up again.</summary>
    internal const string Lies = "Lies";

    /// <summary>How far the left hand has moved onto the item in the right hand, 0 to 1.</summary>
    internal const string LeftOnWeapon = "LeftOnWeapon";

    /// <summary>The layers: legs and trunk, then what the hands hold, then shots and hits, which affect the whole body.</summary>
    public static readonly AnimatorController Controller = new(BodyStates.Make(), ArmStates.Make(), JoltStates.Shots(), JoltStates.Hits())
    {
        Defaults = [(MotionNames.CrouchToStand, 1f), (MotionNames.Speed, 1f), (MotionNames.IsGrounded, 1f)],
    };
}
