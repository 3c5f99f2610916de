using System.Numerics;
using Rigwork.Core;

namespace VehicleTests;

/// <summary>A rear-wheel-drive car made of boxes, with a mass of 1,500 kg and wheels with a radius of 0.33 m.</summary>
static class PlainCar
{
    const float Radius = 0.33f;

    public static Vehicle Build(int layer, Action<Vehicle>? setUp = null)
    {
        var car = new SceneObject("Car") { Layer = layer };
        var chassis = Box("Chassis", car.Transform, new(0f, 0.75f, 0f), new(1.8f, 1.1f, 4.4f));
        chassis.Layer = layer;
        chassis.AddComponent<BoxCollider>(c =>
        {
            c.Center = new(0f, 0.05f, 0f);
            c.Size = new(1.8f, 0.8f, 4.4f);
        });

        return car.AddComponent<Vehicle>(v =>
        {
            v.Chassis = chassis.AddComponent<VehicleChassis>();
            v.Wheels = [Wheel(v, -1, 1), Wheel(v, 1, 1), Wheel(v, -1, -1), Wheel(v, 1, -1)];
            v.Behaviour.EngineIndex = 0;
            foreach (var brakes in (Vehicle.BrakeModule[])[v.Behaviour.FrontBrakes, v.Behaviour.RearBrakes])
            {
                brakes.Diameter = 0.33f;
                brakes.Pistons = 4;
            }
            setUp?.Invoke(v);
        });
    }

    /// <summary>Builds a flat bed on two wheels. Its joint is 2.5 m in front of its middle.</summary>
    public static VehicleTrailer BuildTrailer(int layer, Vector3 position)
    {
        var trailer = new SceneObject("Trailer") { Layer = layer };
        trailer.Transform.Position = position;
        var bed = Box("Chassis", trailer.Transform, new(0f, 0.6f, 0f), new(1.8f, 0.3f, 3f));
        bed.Layer = layer;
        bed.AddComponent<BoxCollider>(c => c.Size = new(1.8f, 0.3f, 3f));
        return trailer.AddComponent<VehicleTrailer>(t =>
        {
            t.Chassis = bed.AddComponent<VehicleChassis>();
            t.Behaviour.CurbWeight = 500f;
            t.Joint.Position = new(0f, -0.1f, 2.5f);
            t.Wheels = [Wheel(t, -1, 0), Wheel(t, 1, 0)];
        });
    }

    static VehicleWheel.WheelModule Wheel(Vehicle car, int side, int end)
    {
        var place = new Vector3(side * 0.78f, Radius, end * 1.35f);
        var name = (end > 0 ? "Front " : "Rear ") + (side < 0 ? "left" : "right");
        var wheel = new SceneObject(name, car.Transform);
        wheel.Transform.LocalPosition = place;
        var entry = new VehicleWheel.WheelModule(car) { Instance = wheel.AddComponent<VehicleWheel>(w => w.TireCompoundIndex = 0) };
        entry.Model = Box(name + " model", car.Transform, place, new(0.22f, 2f * Radius, 2f * Radius)).Transform;
        entry.IsSteerWheel = end > 0;
        entry.IsMotorWheel = end < 0;
        return entry;
    }

    static SceneObject Box(string name, Transform parent, Vector3 position, Vector3 size)
    {
        var box = new SceneObject(name, parent);
        box.Transform.LocalPosition = position;
        var mesh = new Mesh { Vertices = [-0.5f * size, 0.5f * size] };
        mesh.Changed();
        box.AddComponent<MeshRenderer>(r => r.Mesh = mesh);
        return box;
    }
}
