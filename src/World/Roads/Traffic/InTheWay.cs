using System.Numerics;

namespace ZarnWorld;

/// <summary>Something round on the road that doesn't follow a lane: part of a car, or somebody on foot.</summary>
/// <param name="Velocity">m/s, on the ground.</param>
/// <param name="Reach">Metres from its middle.</param>
/// <param name="IsPlayers">Drivers lose their patience with it.</param>
/// <param name="Car">Whose it is, where it is of the traffic itself but beside its lane.</param>
public readonly record struct InTheWay(Vector3 Place, Vector3 Velocity, float Reach, bool IsPlayers = false, FlowingCar? Car = null);
