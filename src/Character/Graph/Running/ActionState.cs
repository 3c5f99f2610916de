using System.Numerics;

namespace ZarnCharacter.Graph;

/// <summary>Data that an action keeps between steps, separate for each character. Each action uses the fields that it needs.</summary>
public struct ActionState
{
    public Vector3 Position;

    /// <summary>In degrees.</summary>
    public float Angle;

    /// <summary>In meters.</summary>
    public float Covered;

    /// <summary>In seconds.</summary>
    public float Time;

    public int Index;
    public int Count;
    public int Count2;
    public bool HasStarted;
    public bool IsRunning;
    public bool IsSearching;
    public bool IsThrowing;
    public bool IsInvalid;
    public bool IsWaiting;
    public Vector3 ApproachPosition;
    public Cover? ApproachCover;
    public AISearchState? SearchState;
    public Waypoints? Waypoints;
}
