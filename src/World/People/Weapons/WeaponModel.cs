using System.Numerics;

namespace ZarnWorld;

/// <summary>The looks of something that is held, and the places on it. Its own middle is where the right palm closes round it.</summary>
public sealed class WeaponModel : Component
{
    public HeldThing Thing { get; set; }

    /// <summary>Where shots or light leave it, looking ahead.</summary>
    [Authored]
    public Transform Muzzle { get; set; } = null!;

    /// <summary>Where the left wrist belongs, turned as that hand; none for what one hand holds.</summary>
    public Transform? LeftHand { get; set; }

    /// <summary>Parts that move: each goes back along the barrel, the magazine falls out.</summary>
    public Transform? Slide { get; set; }
    public Transform? Pump { get; set; }
    public Transform? Magazine { get; set; }

    /// <summary>Below a hand, a holster or anything else.</summary>
    public static WeaponModel Add(Transform parent, HeldThing thing)
    {
        var root = new SceneObject(thing.ToString(), parent);
        var muzzle = new SceneObject("Muzzle", root.Transform).Transform;
        var model = root.AddComponent<WeaponModel>(m => (m.Thing, m.Muzzle) = (thing, muzzle));
        muzzle.LocalPosition = WeaponShapes.MuzzleOf(thing);
        foreach (var (name, mesh, materials) in WeaponMeshes.Of(thing))
        {
            var part = name == "" ? root : new SceneObject(name, root.Transform);
            part.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (mesh, materials));
            if (name == nameof(Slide))
                model.Slide = part.Transform;
            if (name == nameof(Pump))
                model.Pump = part.Transform;
            if (name == nameof(Magazine))
                model.Magazine = part.Transform;
        }
        if (Holds.LeftHandOn(thing) is { } hand)
        {
            // On a pump the hand goes with it.
            model.LeftHand = new SceneObject("Left hand", model.Pump ?? root.Transform).Transform;
            (model.LeftHand.LocalPosition, model.LeftHand.LocalRotation) = hand;
        }
        return model;
    }
}
