using System.Numerics;

namespace ZarnEngine;

/// <summary>One ray of a batch.</summary>
public record struct RaycastCommand(Vector3 Origin, Vector3 Direction, float MaxDistance = float.PositiveInfinity,
    int LayerMask = Layers.All, bool HitTriggers = false);
