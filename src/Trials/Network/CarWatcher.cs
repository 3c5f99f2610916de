using System.Numerics;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>Measures how well a car that drives elsewhere keeps to its circle here.</summary>
[CallOrder(2000)] // After the poses have been shown.
sealed class CarWatcher : Component
{
    /// <summary>Seconds until the clocks of both sides know each other.</summary>
    const float Settles = 3f;

    [Authored] public MatchNetworkManager Network = null!;
    [Authored] public ChaseCamera Camera = null!;

    [Runtime] float since, furthest, longest;
    [Runtime] Vector3 before;

    public string Report => $"{furthest:0.00} m off the circle, jumps of {longest:0.00} m";

    NetworkCar? Car
    {
        get
        {
            foreach (var shared in Network.Client.Spawned.Values)
                if (shared && shared.GetComponent<NetworkCar>() is { } car) return car;
            return null;
        }
    }

    protected override void OnEnabled()
    {
        var figures = Game.Current.Figures;
        figures.Offer("watchedSeconds", this, () => since);
        figures.Offer("offCircle", this, () => furthest);
        figures.Offer("jump", this, () => longest);
        figures.Offer("wheelRpm", this, () => Car?.wheelRpm ?? 0f);
        figures.Offer("steerAngle", this, () => Car?.steerAngle ?? 0f);
        figures.Offer("brake", this, () => Car is { braked: true } ? 1 : 0);
        figures.Offer("wears", this, () => Car?.GetComponent<FollowTarget>()?.items?.Length ?? 0);
    }

    protected override void OnLateFrame()
    {
        if (Car is not { } car) return;
        Camera.Target = car.Transform;
        var place = car.Transform.Position;
        since += Time.Delta;
        if (since > Settles)
        {
            furthest = MathF.Max(furthest, MathF.Abs(new Vector2(place.X, place.Z).Length() - NetworkScene.Radius));
            longest = MathF.Max(longest, MathF.Abs(Vector3.Distance(place, before) - CircleDriver.Speed * Time.Delta));
        }
        before = place;
    }
}
