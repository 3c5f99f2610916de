using System.Numerics;

namespace ZarnStudios;

/// <summary>Creates the template of a parking level from its design: start, bay and light. The scenery is loaded separately.</summary>
public static class ParkTemplate
{
    const int Crashes = 2;

    /// <summary>Difference between the length of the bay and that of the car, in meters.</summary>
    const float LengthRoom = 1.3f;

    /// <summary>Width of the triggers along the edges of the bay, in meters. They begin where the bay ends.</summary>
    const float EdgeWidth = 0.3f;

    /// <summary>In meters.</summary>
    const float EdgeHeight = 1.6f;

    const float CenterSize = 0.5f;

    public static ParkPrefab Make(ParkDesign design) =>
        Game
            .Current.Scenes.MakeTemplate(design.Id, root => root.AddComponent<ParkPrefab>(level =>
                {
                    var start = Point("Start", root.Transform, design.Start);
                    var bay = ShowBay(design, root.Transform);
                    var size = SizeOf(design);
                    if (design.Marks.Length > 0)
                        BayLook.AddMarks(root.Transform, design.Marks);
                    var sun = new SceneObject("Sun", root.Transform);
                    sun.AddComponent<Light>();
                    sun.AddComponent<PlaceTimeOfDay>(h => (h.Hour, h.Haze) = (design.Hour, design.Place.Haze));
                    level.parkClass = new()
                    {
                        carID = design.Car,
                        parkTime = design.Seconds,
                        totalCrash = Crashes,
                        bodyColor = design.Paint,
                        parkSpawnPoints = [start],
                        reward0 = design.Rewards,
                        parkWall = Edges(bay, size),
                        parkCenterCollider = Trigger("Middle", bay, new(0f, EdgeHeight / 2f, 0f), new(CenterSize, EdgeHeight, CenterSize))
                            .AddComponent<ParkCenterCollider>(),
                    };
                }))
            .GetComponent<ParkPrefab>()!;

    /// <summary>Creates the visible part of the bay, without the triggers that detect the car.</summary>
    public static Transform ShowBay(ParkDesign design, Transform parent)
    {
        var bay = Point("Bay", parent, design.Bay, design.BaySlope);
        BayLook.Add(bay, SizeOf(design), design.IsIndoors);
        return bay;
    }

    /// <summary>Returns the width and length of the bay, in meters.</summary>
    static Vector2 SizeOf(ParkDesign design)
    {
        var car = CarModels.Data("car" + design.Car);
        // Some wheels stick out beyond the body.
        var half = car.HalfWidth.Max(point => point[1]) + MathF.Max(-car.Wheels.Inset, 0f);
        return new(2f * half + design.Room, car.FrontEnd - car.RearEnd + LengthRoom);
    }

    static Transform Point(string name, Transform parent, (Vector3 Position, float Heading) pose, float slope = 0f)
    {
        var point = new SceneObject(name, parent).Transform;
        point.SetPositionAndRotation(pose.Position, Rotations.FromEuler(-slope, pose.Heading, 0f));
        return point;
    }

    static ParkWall[] Edges(Transform bay, Vector2 size)
    {
        var (x, z) = (size.X / 2f + EdgeWidth / 2f, size.Y / 2f + EdgeWidth / 2f);
        return
        [
            Edge("Left edge", new(-x, 0f, 0f), new(EdgeWidth, EdgeHeight, size.Y)),
            Edge("Right edge", new(x, 0f, 0f), new(EdgeWidth, EdgeHeight, size.Y)),
            Edge("Far edge", new(0f, 0f, z), new(size.X + 2f * EdgeWidth, EdgeHeight, EdgeWidth)),
            Edge("Near edge", new(0f, 0f, -z), new(size.X + 2f * EdgeWidth, EdgeHeight, EdgeWidth)),
        ];

        ParkWall Edge(string name, Vector3 position, Vector3 box)
        {
            var edge = Trigger(name, bay, position with { Y = EdgeHeight / 2f }, box);
            BayLook.AddWarning(edge, box);
            return edge.AddComponent<ParkWall>();
        }
    }

    static SceneObject Trigger(string name, Transform bay, Vector3 position, Vector3 size)
    {
        var trigger = new SceneObject(name, bay);
        trigger.Transform.LocalPosition = position;
        trigger.AddComponent<BoxCollider>(b => (b.IsTrigger, b.Size) = (true, size));
        return trigger;
    }
}
