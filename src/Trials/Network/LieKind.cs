namespace ZarnTrials;

/// <summary>How a modified client lies.</summary>
enum LieKind
{
    /// <summary>Joins, stands still and watches. Gets ready for a race like any other client.</summary>
    None,

    /// <summary>Joins a race, but never asks for a car.</summary>
    Idle,

    /// <summary>Sends odd values in every message, and claims to be inside other players.</summary>
    OddValues,

    /// <summary>
    /// Sends only plausible poses, but moves through curves and players at a constant speed. Never gets ready for a race, but keeps
    /// claiming to have finished it.
    /// </summary>
    EvenDrive,

    /// <summary>
    /// Drives a race behind one of the others, and pretends that its connection is interrupted before the finish. Then it claims to have finished
    /// during that time, before everybody else.
    /// </summary>
    Interruption,
}
