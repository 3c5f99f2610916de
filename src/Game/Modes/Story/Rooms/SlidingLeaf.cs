using System.Numerics;

namespace ZarnStudios;

/// <summary>A sliding door: the bars of a cell, the steel door of a vault, or a shutter.</summary>
public sealed class SlidingLeaf : Component
{
    /// <summary>Offset of the open door, in meters, in the parent's coordinates.</summary>
    public Vector3 OpenOffset;

    public float Seconds = 0.8f;
    public bool StartsOpen;

    /// <summary>Opens and closes the passage in the navigation mesh together with the door.</summary>
    [Authored(Optional = true)]
    public NavigationDoor? Passage;

    [Runtime]
    Vector3 closed;

    [Runtime]
    float openShare;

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
        openShare = open ? 1f : 0f;
        if (hasStarted)
            Place();
    }

    protected override void OnFrame()
    {
        var wanted = isOpen ? 1f : 0f;
        if (openShare == wanted)
            return;
        var step = Time.Delta / Seconds;
        openShare = MathF.Abs(wanted - openShare) < step ? wanted : openShare + MathF.Sign(wanted - openShare) * step;
        Place();
    }

    void Place() => Transform.LocalPosition = closed + OpenOffset * (openShare * openShare * (3f - 2f * openShare));
}
