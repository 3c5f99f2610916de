namespace ZarnEngine;

/// <summary>Kinds of ground. Who asks for a path names those that it may use.</summary>
[Flags]
public enum NavigationAreas
{
    None = 0,
    Walkable = 1,

    /// <summary>The way through a door, which nobody passes while it is closed.</summary>
    Door = 2,
    All = Walkable | Door,
}
