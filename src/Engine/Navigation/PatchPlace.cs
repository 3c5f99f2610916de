using System.Numerics;

namespace ZarnEngine;

/// <summary>A point on a patch.</summary>
readonly record struct PatchPlace(NavigationTile Tile, int Patch, Vector3 Point);
