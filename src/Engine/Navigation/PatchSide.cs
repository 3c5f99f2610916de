namespace ZarnEngine;

/// <summary>Sides of patches and tiles, in the order +x, +z, −x, −z.</summary>
enum PatchSide : byte
{
    Right,
    Far,
    Left,
    Near,
}
