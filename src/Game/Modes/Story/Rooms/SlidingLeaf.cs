using System.Numerics;

namespace ZarnStudios;

/// <summary>A sliding door: the bars of a cell, the steel door of a vault, or a shutter.</summary>
public sealed class SlidingLeaf : Component
{
    /// <summary>Offset of the open door, in meters, in the parent's coordinates.</summary>
    public Vector3 Way;

    public float Seconds = 0.8f;
    public bool StartsOpen;

    /// <summary>Opens and closes the way for navigation.</summary>
    [Authored(Optional = true)]
    public NavigationDoor? Passage;

    [Runtime]
    Vector3 closed;

    [Runtime]
    float gone;

    [Runtime]
    bool hasStarted;

    [Runtime]
    bool isOpen;

    public bool IsOpen
    {
        get => isOpen;
        set
        {
            isOpen = value;
            if (Passage)
                Passage.IsOpen = value;
        }
    }

    protected override void OnCreated()
    {
        closed = Transform.LocalPosition;
        hasStarted = true;
        if (StartsOpen)
            Jump(open: true);
    }

    /// <summary>Opens or closes the door at once, without moving it visibly.</summary>
    public void Jump(bool open)
    {
        IsOpen = open;
        gone = open ? 1f : 0f;
        if (hasStarted)
            Place();
    }

    protected override void OnFrame()
    {
        var wanted = isOpen ? 1f : 0f;
        if (gone == wanted)
            return;
        var step = Time.Delta / Seconds;
        gone = MathF.Abs(wanted - gone) < step ? wanted : gone + MathF.Sign(wanted - gone) * step;
        Place();
    }

    void Place() => Transform.LocalPosition = closed + Way * (gone * gone * (3f - 2f * gone));
}
