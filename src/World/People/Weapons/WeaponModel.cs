using System.Numerics;

namespace ZarnWorld;

/// <summary>Model of a held item, with the places for hands and effects. Its origin is where the right palm closes around it.</summary>
public sealed class WeaponModel : Component
{
    public HeldItem Item { get; set; }

    /// <summary>Where shots or light leave the item, facing ahead.</summary>
    [Authored]
    public Transform Muzzle { get; set; } = null!;

    /// <summary>Position and rotation of the left wrist, or null for items held with one hand.</summary>
    public Transform? LeftHand { get; set; }

    // Moving parts: the slide and the pump go back along the barrel, the magazine falls out.
    public Transform? Slide { get; set; }
    public Transform? Pump { get; set; }
    public Transform? Magazine { get; set; }

    /// <summary>Adds a model to a hand, a holster, or any other parent.</summary>
    public static WeaponModel Add(Transform parent, HeldItem thing)
    {
        var root = new SceneObject(thing.ToString(), parent);
        var muzzle = new SceneObject("Muzzle", root.Transform).Transform;
        var model = root.AddComponent<WeaponModel>(m => (m.Item, m.Muzzle) = (thing, muzzle));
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
            // The hand moves with the pump, if there is one.
            model.LeftHand = new SceneObject("Left hand", model.Pump ?? root.Transform).Transform;
            (model.LeftHand.LocalPosition, model.LeftHand.LocalRotation) = hand;
        }
        return model;
    }
}
