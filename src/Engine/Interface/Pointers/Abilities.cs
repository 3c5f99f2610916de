namespace ZarnEngine;

// What a component can do with a pointer. The call goes to the nearest object, from the one under the pointer upwards,
// that carries a component with the ability.

/// <summary>Knows when it is held down.</summary>
public interface IPressable
{
    void OnPressed(Pointer pointer);

    /// <summary>Wherever the pointer is by then.</summary>
    void OnReleased(Pointer pointer) { }
}

/// <summary>Pressed and released in the same place.</summary>
public interface IClickable
{
    void OnClicked(Pointer pointer);
}

/// <summary>Held for half a second without moving. No click follows.</summary>
public interface IHoldable
{
    void OnHeld(Pointer pointer);
}

public interface IDraggable
{
    void OnDragBegun(Pointer pointer) { }
    void OnDragged(Pointer pointer);
    void OnDragEnded(Pointer pointer) { }
}

/// <summary>Something that was dragged can be let go over it.</summary>
public interface IDropTarget
{
    void OnDropped(Pointer pointer, SceneObject dragged);
}

public interface IHoverable
{
    void OnPointerEntered(Pointer pointer);
    void OnPointerLeft(Pointer pointer);
}

public interface IScrollable
{
    /// <param name="notches">How far the wheel was turned, positive away from the hand.</param>
    void OnScrolled(Pointer pointer, float notches);
}
