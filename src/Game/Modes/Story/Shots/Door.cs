using System.Numerics;

namespace ZarnStudios;

/// <summary>A wooden door that nobody has the key for: whoever comes to it kicks it in.</summary>
public sealed class Door : Component
{
    /// <summary>From the kick's beginning until the foot meets the door, and from there until the door has come to rest.</summary>
    const float HitSeconds = 0.6f,
        LieSeconds = 2f;
    const float KickForce = 200f,
        KickRadius = 2f,
        AboveMiddle = 0.5f,
        BeforeMiddle = 0.5f;
    const float Weight = 24f,
        Reach = 0.9f;

    [Authored]
    public RigidBody Body = null!;

    [Authored]
    public BoxCollider Leaf = null!;

    [Authored]
    public CapsuleCollider Nearby = null!;

    [Authored(Optional = true)]
    public NavigationDoor? Passage;

    /// <summary>It still stands.</summary>
    public bool onceAnim = true;

    protected override void OnTriggerEnter(Collider other)
    {
        if (!onceAnim || other.GetComponentInParent<CharacterMotor>() is not { isPlayer: true } character)
            return;
        onceAnim = false;
        character.OnCustomAction(MotionNames.Kick);
        Destroy(Nearby);
        CallLater(nameof(DoorAnimation), HitSeconds);
    }

    /// <summary>It flies from where the foot has met it.</summary>
    void DoorAnimation()
    {
        Body.IsKinematic = false;
        var middle = Transform.TransformPoint(Leaf.Centre);
        Body.AddExplosionForce(
            KickForce,
            middle + AboveMiddle * Vector3.UnitY + BeforeMiddle * Transform.Forward,
            KickRadius,
            mode: ForceMode.Impulse
        );
        Events.Sound.DoorSound.Call();
        if (Passage)
            Passage.IsOpen = true;
        CallLater(nameof(DoorHide), LieSeconds);
    }

    /// <summary>Nobody stumbles over it.</summary>
    void DoorHide() => Leaf.ExcludedLayers |= 1 << Layers.Character;

    /// <summary>Closes a doorway. It falls away from whoever comes from the front, its −z side.</summary>
    /// <param name="floor">Metres over the building's ground.</param>
    public static Door Add(Transform rooms, Doorway way, float floor)
    {
        var place = new SceneObject("Wooden door", rooms).Transform;
        (place.LocalPosition, place.LocalRotation) = (
            way.Place + floor * Vector3.UnitY,
            Rotations.FromEuler(0f, way.IsAcross ? 180f : 270f, 0f)
        );
        var passage = place.SceneObject.AddComponent<NavigationDoor>(d => d.Size = new(way.Width, 2f, 1.4f));
        var leaf = new SceneObject("Leaf", place);
        WoodenDoor.Show(leaf, way.Width);
        var body = leaf.AddComponent<RigidBody>(static b => (b.Mass, b.IsKinematic) = (Weight, true));
        var solid = leaf.AddComponent<BoxCollider>(b =>
            (b.Centre, b.Size) = (new(0f, Doorway.Height / 2f, 0f), new(way.Width - 0.04f, Doorway.Height - 0.04f, WoodenDoor.Thickness))
        );
        var nearby = leaf.AddComponent<CapsuleCollider>(static c =>
            (c.IsTrigger, c.Radius, c.Height, c.Centre) = (true, Reach, 2.2f, new(0f, 1.1f, 0f))
        );
        return leaf.AddComponent<Door>(d => (d.Body, d.Leaf, d.Nearby, d.Passage) = (body, solid, nearby, passage));
    }
}
