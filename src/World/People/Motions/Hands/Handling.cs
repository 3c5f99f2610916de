using System.Numerics;

namespace ZarnWorld;

/// <summary>What hands do with the thing they hold, over how they hold it.</summary>
readonly record struct Handling
{
    /// <summary>0: held as ever. 1: held so that one can work on it.</summary>
    public float Works { get; init; }

    /// <summary>Moves and turns the thing.</summary>
    public Vector3 Place { get; init; }
    public Vector3 Turn { get; init; }
    public Vector3 Chest { get; init; }
    public Vector3 Head { get; init; }

    /// <summary>Moves the left hand on the thing, in its space.</summary>
    public Vector3 Left { get; init; }

    /// <summary>0: the left hand is on the thing. 1: it is at <see cref="LeftPlace"/>, from the base of the neck.</summary>
    public float LeftFree { get; init; }
    public Vector3 LeftPlace { get; init; }

    /// <summary>The same for the right hand, which takes the thing along.</summary>
    public float RightFree { get; init; }
    public Vector3 RightPlace { get; init; }
}
