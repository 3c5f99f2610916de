using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Light things that the player sends flying when he drives into them. They slow nobody down, and are gone a little
/// later.</summary>
public sealed class CrashedObjectPrefab : Component
{
    const float HideSeconds = 4f;

    /// <summary>Kilograms of each.</summary>
    const float Weight = 1.5f;

    /// <summary>Share of the car's speed that they take along, and m/s upwards and away from each other.</summary>
    const float Carried = 0.75f,
        Upwards = 2.5f,
        Apart = 3f;

    /// <summary>They stand until then.</summary>
    [Authored(Optional = true)]
    public BoxCollider[] Things = [];

    [Runtime]
    public bool once = true;

    protected override void OnTriggerEnter(Collider other)
    {
        if (!once || other.GetComponentInParent<Vehicle>() is not { } car || car.GetComponent<NetworkIdentity>() is not { IsOwned: true })
            return;
        once = false;
        foreach (var thing in Things)
            Throw(thing, car.Rigidbody.Alive()?.Velocity ?? default);
        CallLater(nameof(HideObject), HideSeconds);
    }

    void Throw(BoxCollider thing, Vector3 velocity)
    {
        var away = thing.Transform.Position - Transform.Position;
        var body = thing.SceneObject.AddComponent<RigidBody>(static b => b.Mass = Weight);
        body.Velocity = velocity * Carried + away * Apart + Upwards * Vector3.UnitY;
        body.AngularVelocity = new Vector3(away.Y, away.X, away.Z - away.X) * 4f;
    }

    void HideObject()
    {
        Log.Detail("Hide Object ");
        SceneObject.SetActive(false);
    }

    /// <summary>A pile of empty boxes.</summary>
    public static void AddCartons(Transform parent, Vector3 foot, float heading)
    {
        const float seenTo = 130f; // metres
        const int ignored = 1 << Layers.Vehicles | 1 << Layers.VehicleWheels;
        var pile = new SceneObject("Cartons", parent);
        pile.Transform.SetPositionAndRotation(foot, Rotations.FromEuler(0f, heading, 0f));
        // A little before the boxes: at speed a car goes half a metre between two looks.
        pile.AddComponent<BoxCollider>(static b => (b.IsTrigger, b.Centre, b.Size) = (true, new(0f, 0.6f, 0f), new(2.9f, 1.2f, 1.6f)));
        List<BoxCollider> boxes = [];
        foreach (var (middle, turned) in Cartons.Pile())
        {
            var box = Cartons.One.Place(pile.Transform, pile.Transform.TransformPoint(middle), heading + turned);
            var look = box.GetComponent<MeshRenderer>()!;
            (look.IsStatic, look.DetailOf, look.SeenTo) = (false, pile.Transform, seenTo);
            boxes.Add(box.AddComponent<BoxCollider>(static b => (b.Size, b.ExcludedLayers) = (new(Cartons.Size), ignored)));
        }
        pile.AddComponent<CrashedObjectPrefab>(p => p.Things = [.. boxes]);
    }
}
