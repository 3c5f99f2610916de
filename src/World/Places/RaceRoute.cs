using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// How a race runs round a place: one way or the other, from a grid behind its start line. All that cars drive along is
/// measured from the line's first sample, which lies a little behind the grid, so that no car begins a lap too early.
/// </summary>
public sealed class RaceRoute
{
    public const int Cars = 4;

    /// <summary>
    /// Metres from the start line to the first car's middle, between two cars, from
    /// the last one back to the line's start.
    /// </summary>
    const float FirstCarAt = 5f,
        BetweenCars = 7.5f,
        BehindLastCar = 10f;

    /// <summary>The share of the way from the middle of the road to its edge.</summary>
    const float Aside = 0.42f;

    /// <summary>From the line's start to the start line.</summary>
    public const float StartLineAt = FirstCarAt + (Cars - 1) * BetweenCars + BehindLastCar;

    /// <summary>After the finish the cars stand so far behind the line, side by side.</summary>
    const float FinishersAt = 14f;

    readonly Place place;

    public RaceRoute(Place place, bool isBackwards)
    {
        this.place = place;
        IsBackwards = isBackwards;
        var round = place.RoundLine ?? throw new ArgumentException($"{place.Name} has no road to race on.");
        Line = round.From(isBackwards ? place.StartLineAt + StartLineAt : place.StartLineAt - StartLineAt, isBackwards);
    }

    public bool IsBackwards { get; }

    /// <summary>The road in the direction of the race.</summary>
    public RoadLine Line { get; }

    /// <summary>Where each checkpoint crosses the road, metres along the line; the start line comes first.</summary>
    public IEnumerable<float> Checkpoints =>
        place.CheckpointsAt.Select(d => IsBackwards ? Line.Length - d : d).Order().Prepend(0f).Select(d => d + StartLineAt);

    /// <summary>From the back of the grid to its front, one to the left, the next to the right.</summary>
    public (Vector3 Position, Quaternion Rotation) Start(int fromBack) =>
        On(BehindLastCar + fromBack * BetweenCars, fromBack % 2 == 0 ? -Aside : Aside);

    /// <summary>Four marks side by side behind the line.</summary>
    public (Vector3 Position, Quaternion Rotation) Finish(int mark) => On(StartLineAt + FinishersAt + mark % 2 * 2f, (mark - 1.5f) * 0.5f);

    /// <param name="aside">0 in the middle of the road, -1 and 1 at its edges.</param>
    public (Vector3 Position, Quaternion Rotation) On(float distance, float aside = 0f, float up = 0f)
    {
        var at = Line.AtDistance((distance % Line.Length + Line.Length) % Line.Length);
        // The nearest sample may lie on the other side of the line's start.
        var beside = at.At(aside * at.Width / 2f, up) + at.Forward * MathF.IEEERemainder(distance - at.Distance, Line.Length);
        return (beside, Rotations.Look(at.Forward));
    }
}
