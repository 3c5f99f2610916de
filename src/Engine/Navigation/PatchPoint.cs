using System.Numerics;

namespace ZarnEngine;

/// <summary>A point on a patch.</summary>
readonly record struct PatchPoint(NavigationTile Tile, int Patch, Vector3 Point);
