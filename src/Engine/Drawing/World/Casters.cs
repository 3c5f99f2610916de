namespace ZarnEngine;

/// <summary>Selects shadow casters by whether they can move.</summary>
[Flags]
enum Casters
{
    Still = 1,
    Movable = 2,
    All = Still | Movable,
}
