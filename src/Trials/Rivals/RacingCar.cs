using System.Numerics;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Records how a car races along a path: its laps, its time off the road, and its touches with other cars.</summary>
public sealed class RacingCar : Component
{
    /// <summary>
    /// If the car is farther than this from its place on the path, in meters, the whole path is searched for a nearer one.
    /// </summary>
    const float MaxPathDistance = 40f;

    /// <summary>Distance between the center of the car and the edge of the road, in meters, at which two wheels are off the road.</summary>
    const float EdgeWidth = 0.6f;

    /// <summary>Minimum time between two touches, in seconds. Cars that rub along each other count as touching once.</summary>
    const float TouchSeconds = 1f;

    /// <summary>Seconds after a touch at which the loss of speed is measured.</summary>
    const float ShockSeconds = 0.3f;

    [Authored]
    public Vehicle Car = null!;

    [Authored]
    public VehicleAIPath Path = null!;

    int place = -1;
    float lapSeconds;
    float offNow;
    float lastTouch = float.NegativeInfinity;
    float speedBefore;
    bool isTouchMeasured = true;

    public List<float> Laps { get; } = [];

    /// <summary>Laps with a flying start.</summary>
    public IEnumerable<float> FullLaps => Laps.Skip(1);

    public int Place => place;

    /// <summary>Distance covered along the path since the start, in meters.</summary>
    public float Progress { get; private set; }

    /// <summary>Total time with at least two wheels off the road, in seconds.</summary>
    public float Off { get; private set; }

    /// <summary>Longest uninterrupted time with at least two wheels off the road, in seconds.</summary>
    public float LongestOff { get; private set; }

    public int Touches { get; private set; }

    /// <summary>Maximum loss of speed in a touch, in km/h.</summary>
    public float WorstTouch { get; private set; }

    public float TopSpeed { get; private set; }

    protected override void OnPhysicsStep()
    {
        if (!Path.Awaken || !Car.Awaken)
            return;
        var last = place;
        place = Path.FollowPlace(place, Car.FrontWheelsPosition, MaxPathDistance);
        lapSeconds += Time.Delta;
        if (last >= 0)
            Advance(last);

        var isOff = Car.Stats.offRoadingWheelsCount >= 2 && Path.IsBesideRoad(place, Car.Transform.Position, EdgeWidth);
        offNow = isOff ? offNow + Time.Delta : 0f;
        if (isOff)
            Off += Time.Delta;
        LongestOff = MathF.Max(LongestOff, offNow);
        TopSpeed = MathF.Max(TopSpeed, Car.Stats.currentSpeed);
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
        speedBefore = Car.Stats.currentSpeed;
        isTouchMeasured = false;
    }
}
