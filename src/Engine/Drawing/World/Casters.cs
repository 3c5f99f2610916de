namespace ZarnEngine;

/// <summary>Which of the things that throw shadows.</summary>
[Flags]
enum Casters
{
    Still = 1,
    Movable = 2,
    All = Still | Movable,
}
