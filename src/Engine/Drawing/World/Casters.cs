namespace ZarnEngine;

/// <summary>Selects shadow casters by whether they can move.</summary>
[Flags]
enum Casters
{
    Static = 1,
    Movable = 2,
    All = Static | Movable,
}
