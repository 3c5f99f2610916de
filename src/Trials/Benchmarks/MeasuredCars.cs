using System.Numerics;
using Rigwork.AI;
using Rigwork.Base;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Finds, places and prepares cars for benchmarks.</summary>
static class MeasuredCars
{
    /// <param name="ids">IDs, separated by commas.</param>
    public static IEnumerable<CarDesign> Find(string ids) =>
        Array.ConvertAll(ids.Split(','), id =>
            CarDesigns.Find(id) ?? throw new UnknownNameException(id, CarDesigns.All.Select(design => design.Id))
        );

    public static Vehicle Place(CarDesign design, RoadSample at, VehicleAIPath path)
    {
        var car = CarFactory.Build(design, at.Position + 0.3f * Vector3.UnitY, Rotations.Look(at.Forward));
        var driver = car.GetComponent<VehicleAIPathFollower>()!;
        driver.path = path;
        driver.startPoint = VehicleAIPathFollower.StartPoint.ClosestPoint;
        driver.Enabled = true;
        car.ActiveAIBehaviourIndex = 0;
        return car;
    }

    /// <summary>Switches the effects of cars on or off, for scenes loaded after this call.</summary>
    public static void ShowEffects(bool areShown)
    {
        var settings = ToolkitBehaviour.Settings;
        settings.useParticleSystems = settings.useLights = settings.useWheelMarks = settings.useWheelSpinEffect = areShown;
    }

    /// <summary>Destroys the camera rig with its audio listener. Without a listener, cars are silent.</summary>
    public static void RemoveAudioListener()
    {
        if (VehicleFollower.Instance is { } rig)
            EngineObject.DestroyNow(rig.SceneObject);
    }
}
