namespace ZarnEngine;

/// <summary>Kinds of ground. A search names those that its path may use.</summary>
[Flags]
public enum NavigationAreas
{
    None = 0,
    Walkable = 1,

    /// <summary>Ground in a doorway, which can't be passed while the door is closed.</summary>
    Door = 2,
    All = Walkable | Door,
}
