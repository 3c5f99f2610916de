using System.Numerics;

namespace ZarnCharacter.Graph;

/// <summary>What an action remembers from step to step, for one character. Each uses what it needs.</summary>
public struct ActionState
{
    public Vector3 Position;

    /// <summary>Degrees.</summary>
    public float Angle;

    /// <summary>Metres.</summary>
    public float Covered;

    /// <summary>Seconds.</summary>
    public float Time;
    public int Index,
        Count,
        Count2;
    public bool HasStarted,
        IsRunning,
        IsSearching,
        IsThrowing,
        IsInvalid,
        IsWaiting;
    public Vector3 ApproachPosition;
    public Cover? ApproachCover;
    public AISearchState? SearchState;
    public Waypoints? Waypoints;
}
