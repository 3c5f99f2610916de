using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// The ground in a doorway, which should extend half a meter beyond the wall on each side. Only paths that may use doors pass it, and only
/// while the door is open. The moving part of the door needs a rigid body; otherwise, it counts as a wall.
/// </summary>
public sealed class NavigationDoor : Component
{
    bool isOpen;

    [Runtime]
    short number = GroundPatch.NoDoor;

    /// <summary>Center of the doorway in the object's local space, in meters.</summary>
    public Vector3 Center { get; set; } = new(0f, 1f, 0f);

    public Vector3 Size { get; set; } = new(1.4f, 2f, 1.4f);

    public bool IsOpen
    {
        get => isOpen;
        set
        {
            isOpen = value;
            if (number >= 0)
                Game.Current.Navigation.SetDoor(number, value);
        }
    }

    protected internal override void OnEnabled()
    {
        number = Game.Current.Navigation.AddDoor(isOpen);
        Game.Current.Navigation.SetMark(this, GroundMark.From(Transform, Center, Size, margin: 0f, number));
    }

    protected internal override void OnDisabled()
    {
        Game.Current.Navigation.SetMark(this, null);
        Game.Current.Navigation.RemoveDoor(number);
        number = GroundPatch.NoDoor;
    }
}
