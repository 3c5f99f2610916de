using System.Numerics;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Watches a car that races along a path: its laps, its trips beside the road and whom it touches.</summary>
public sealed class RacingCar : Component
{
    /// <summary>Metres that a car may lie beside the path and still have its place on it.</summary>
    const float Lost = 40f;

    /// <summary>Metres from its middle to the road's edge at which a car has two wheels beside it.</summary>
    const float EdgeWidth = 0.6f;

    /// <summary>Two cars that rub along each other for a while touch once.</summary>
    const float TouchSeconds = 1f;

    /// <summary>Seconds after a touch when one sees what it has cost.</summary>
    const float ShockSeconds = 0.3f;

    [Authored]
    public Vehicle Car = null!;

    [Authored]
    public VehicleAIPath Path = null!;

    int place = -1;
    float lapSeconds,
        offNow,
        lastTouch = float.NegativeInfinity,
        speedBefore;
    bool isTouchMeasured = true;

    public List<float> Laps { get; } = [];

    /// <summary>Flying ones.</summary>
    public IEnumerable<float> FullLaps => Laps.Skip(1);
    public int Place => place;

    /// <summary>Metres since the start.</summary>
    public float Progress { get; private set; }

    /// <summary>Seconds with two wheels or more beside the road, in all and at a stretch.</summary>
    public float Off { get; private set; }
    public float LongestOff { get; private set; }
    public int Touches { get; private set; }

    /// <summary>km/h that the worst of them has cost.</summary>
    public float WorstTouch { get; private set; }
    public float TopSpeed { get; private set; }

    protected override void OnPhysicsStep()
    {
        if (!Path.Awaken || !Car.Awaken)
            return;
        var last = place;
        place = Path.FollowPlace(place, Car.FrontWheelsPosition, Lost);
        lapSeconds += Time.Delta;
        if (last >= 0)
            Advance(last);

        var isOff = Car.Stats.offRoadingWheelsCount >= 2 && Path.IsBesideRoad(place, Car.Transform.Position, EdgeWidth);
        offNow = isOff ? offNow + Time.Delta : 0f;
        if (isOff)
            Off += Time.Delta;
        (LongestOff, TopSpeed) = (MathF.Max(LongestOff, offNow), MathF.Max(TopSpeed, Car.Stats.currentSpeed));
        if (isTouchMeasured || Time.Now - lastTouch < ShockSeconds)
            return;
        isTouchMeasured = true;
        WorstTouch = MathF.Max(WorstTouch, speedBefore - Car.Stats.currentSpeed);
    }

    void Advance(int last)
    {
        var count = Path.SpacedPointsCount;
        var step = place - last;
        if (step < -count / 2)
            step += count;
        else if (step > count / 2)
            step -= count;
        var lapsBefore = MathF.Floor(Progress / Path.TotalLength);
        Progress += step * Path.SpacedPointsSpacing;
        if (MathF.Floor(Progress / Path.TotalLength) <= MathF.Max(lapsBefore, Laps.Count - 1))
            return;
        Laps.Add(lapSeconds);
        lapSeconds = 0f;
    }

    protected override void OnCollisionEnter(Collision collision)
    {
        if (collision.OtherObject.GetComponentInParent<Vehicle>() is not { } other || other == Car)
            return;
        var isNew = Time.Now - lastTouch > TouchSeconds;
        lastTouch = Time.Now;
        if (!isNew)
            return;
        Touches++;
        (speedBefore, isTouchMeasured) = (Car.Stats.currentSpeed, false);
    }
}
