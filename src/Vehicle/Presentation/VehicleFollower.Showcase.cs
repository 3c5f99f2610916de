namespace Rigwork.Core;

public partial class VehicleFollower
{
    /// <summary>Seconds until a car that nobody touches is shown, degrees a second, and the view's measures then.</summary>
    public float showcaseTimeout = 30f,
        showcaseSpeed = 1f,
        showcaseDistanceMultiplier = 2f,
        showcaseHeightMultiplier = 1f,
        showcaseFieldOfView = 15f,
        showcaseHeightRandomization;

    /// <summary>Off while a clock runs, or somebody else drives against the player.</summary>
    public bool showsCar = true;

    [Runtime]
    float showcaseTimer,
        showcaseFactor;

    [Runtime]
    Vector3 showcasePosition,
        showcaseLookPoint;

    [Runtime]
    WayRound? wayRound;

    /// <summary>The car stands and is being looked at: displays step aside.</summary>
    [Runtime]
    public bool Showcasing { get; private set; }

    /// <summary>From nearer by the car fills as much of the picture.</summary>
    float ShowcaseFieldOfView =>
        wayRound is null
            ? showcaseFieldOfView
            : 2f * MathF.Atan(MathF.Tan(showcaseFieldOfView * (MathF.PI / 360f)) * wayRound.Nearness) * (180f / MathF.PI);

    void Showcase(Vehicle car)
    {
        var canShowcase = showsCar && Current.HasFollowerFeature(VehicleCamera.FollowerFeature.Showcase) && Showing(car) is null;
        if (canShowcase && MathF.Round(xOrbitAngle) == 0f && MathF.Round(mouseYOrbitAngle) == 0f)
            showcaseTimer += Time.Delta;
        if (!canShowcase || Game.Current.Input.IsInUse || MathF.Round(car.Stats.currentSpeed) > 0f)
            showcaseTimer = 0f;

        var extents = car.Bounds.Extents;
        var sway = MathF.Sin(showcaseHeightRandomization * Time.Now * MathF.PI * 0.03444692f);
        showcaseLookPoint = car.Transform.Position + car.Transform.Up * (extents.Y * (showcaseHeightMultiplier + 0.25f * sway));
        GoRound(new(car, showcaseLookPoint, 3f * extents.Z * showcaseDistanceMultiplier));
        showcaseFactor = Utility.Clamp01(showcaseFactor + (Showcasing ? Time.Delta : -Time.Delta));
    }

    void GoRound(in WayRound.Subject subject)
    {
        var isDue = showcaseTimer >= showcaseTimeout;
        if (isDue)
        {
            wayRound ??= new(
                SceneryMask | 1 << Settings.vehiclesLayer,
                1 << Settings.vehiclesLayer | 1 << Layers.RoadObstacles | 1 << Layers.Character
            );
            isDue = Showcasing ? wayRound.GoOn(subject, showcaseSpeed) : wayRound.Begin(subject);
            if (!isDue)
                showcaseTimer = 0f; // Without any room the usual view stays.
        }
        Showcasing = isDue;
        if (Showcasing || showcaseFactor > 0f)
            showcasePosition = wayRound!.Place(subject);
    }

    /// <summary>On its way back from the car's face the camera passes over the roof, not through it.</summary>
    static Vector3 OverCar(Vehicle car, Vector3 camera)
    {
        const float Apart = 0.7f; // m
        var (middle, reach) = (car.Transform.TransformPoint(car.Bounds.Centre), car.Bounds.Extents.Z + Apart);
        var aside = new Vector2(camera.X - middle.X, camera.Z - middle.Z).LengthSquared();
        return aside >= reach * reach ? camera : camera with { Y = MathF.Max(camera.Y, middle.Y + MathF.Sqrt(reach * reach - aside)) };
    }
}
