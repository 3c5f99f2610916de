namespace ZarnEngine;

/// <summary>Sides of patches and tiles: along x and z, up and down.</summary>
enum PatchSide : byte
{
    Right,
    Far,
    Left,
    Near,
}
