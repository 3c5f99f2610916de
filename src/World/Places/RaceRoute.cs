using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// The course of a race around a place, in either direction. All distances are measured from the first point of <see cref="Line"/>, which
/// lies a little behind the grid, so that no car begins a lap too early.
/// </summary>
public sealed class RaceRoute
{
    public const int Cars = 4;

    /// <summary>Distance from the start line back to the center of the first car, in meters.</summary>
    const float FirstCarAt = 5f;

    /// <summary>Distance between the centers of two cars on the grid, in meters.</summary>
    const float BetweenCars = 7.5f;

    /// <summary>Distance from the last car back to the first point of <see cref="Line"/>, in meters.</summary>
    const float BehindLastCar = 10f;

    /// <summary>Lateral offset of the cars on the grid, as a share of half the road's width.</summary>
    const float GridOffset = 0.42f;

    /// <summary>Distance from the first point of <see cref="Line"/> to the start line, in meters.</summary>
    public const float StartLineAt = FirstCarAt + (Cars - 1) * BetweenCars + BehindLastCar;

    /// <summary>Distance beyond the finish line at which the cars line up after the race, in meters.</summary>
    const float FinishersAt = 14f;

    readonly Place place;

    public RaceRoute(Place place, bool isBackward)
    {
        this.place = place;
        IsBackward = isBackward;
        var round = place.RoundLine ?? throw new ArgumentException($"{place.Name} has no road to race on.");
        Line = round.From(isBackward ? place.StartLineAt + StartLineAt : place.StartLineAt - StartLineAt, isBackward);
    }

    public bool IsBackward { get; }

    /// <summary>The road in the direction of the race.</summary>
    public RoadLine Line { get; }

    /// <summary>Distances of the checkpoints along the line, in meters, beginning with the start line.</summary>
    public IEnumerable<float> Checkpoints =>
        place.CheckpointsAt.Select(d => IsBackward ? Line.Length - d : d).Order().Prepend(0f).Select(d => d + StartLineAt);

    /// <summary>Returns a grid position, counted from the back. The positions alternate between left and right.</summary>
    public (Vector3 Position, Quaternion Rotation) Start(int fromBack) =>
        On(BehindLastCar + fromBack * BetweenCars, fromBack % 2 == 0 ? -GridOffset : GridOffset);

    /// <summary>One of four positions side by side beyond the finish line.</summary>
    public (Vector3 Position, Quaternion Rotation) Finish(int index) =>
        On(StartLineAt + FinishersAt + index % 2 * 2f, (index - 1.5f) * 0.5f);

    /// <param name="aside">0 in the middle of the road, -1 and 1 at its edges.</param>
    public (Vector3 Position, Quaternion Rotation) On(float distance, float aside = 0f, float up = 0f)
    {
        var at = Line.AtDistance((distance % Line.Length + Line.Length) % Line.Length);
        // Just before the line's end, the nearest sample may be the first one, whose distance is 0. The remainder leaves out the extra lap.
        var beside = at.At(aside * at.Width / 2f, up) + at.Forward * MathF.IEEERemainder(distance - at.Distance, Line.Length);
        return (beside, Rotations.Look(at.Forward));
    }
}
