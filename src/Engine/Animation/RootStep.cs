using System.Numerics;

namespace ZarnEngine;

/// <summary>Movement of the whole body by a motion.</summary>
/// <param name="Place">In meters, in the body's own space before the step.</param>
/// <param name="Turn">In degrees, to the right.</param>
public readonly record struct RootStep(Vector3 Place, float Turn)
{
    /// <summary>Combines two successive steps.</summary>
    public static RootStep operator +(RootStep first, RootStep then) =>
        new(
            first.Place + (first.Turn == 0f ? then.Place : Vector3.Transform(then.Place, Rotations.FromEuler(0f, first.Turn, 0f))),
            first.Turn + then.Turn
        );

    public static RootStep operator *(RootStep step, float share) => new(step.Place * share, step.Turn * share);

    public static RootStep Between(RootStep one, RootStep other, float share) =>
        new(Vector3.Lerp(one.Place, other.Place, share), one.Turn + (other.Turn - one.Turn) * share);
}
