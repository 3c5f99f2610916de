using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// The way through a door: as deep as the wall and half a metre on each side. Only who may use doors passes, and only while it is open.
/// The door's own leaf needs a body, or it stands in the way for ever.
/// </summary>
public sealed class NavigationDoor : Component
{
    bool isOpen;

    [Runtime]
    short number = GroundPatch.NoDoor;

    /// <summary>In the object's own space, metres.</summary>
    public Vector3 Centre { get; set; } = new(0f, 1f, 0f);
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
        Game.Current.Navigation.SetMark(this, GroundMark.From(Transform, Centre, Size, margin: 0f, number));
    }

    protected internal override void OnDisabled()
    {
        Game.Current.Navigation.SetMark(this, null);
        Game.Current.Navigation.RemoveDoor(number);
        number = GroundPatch.NoDoor;
    }
}
