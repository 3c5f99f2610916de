namespace ZarnEngine;

/// <summary>The interface of the running game: layout, pointers, focus.</summary>
public sealed partial class InterfaceState
{
    readonly InterfacePicture picture = new();

    /// <summary>For the window, once per frame after <see cref="Game.Frame"/>.</summary>
    public InterfacePicture Picture => picture;

    internal void Layout() { }
}
