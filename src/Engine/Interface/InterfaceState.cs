namespace ZarnEngine;

/// <summary>The interface of the running game: layout, pointers, focus.</summary>
public sealed class InterfaceState
{
    internal void Layout() { }
}
