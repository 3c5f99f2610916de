using System.Numerics;

namespace ZarnCharacter;

/// <summary>What its driver's peer tells the others of a figure.</summary>
/// <param name="Deeds">Flags of <see cref="SharedDeeds"/>.</param>
/// <param name="Weapon">The place among its weapons of the one in its hands; -1 for empty hands.</param>
/// <param name="Moment">When it was so: others show it with the pose of that moment.</param>
public readonly record struct SharedFigure(
    [field: Within(-NetworkTransform.FarthestPlace, NetworkTransform.FarthestPlace)] Vector3 AimTarget,
    [field: Within(0, (int)SharedDeeds.Strikes * 2 - 1)] int Deeds,
    [field: Within(-1, 100)] int Weapon,
    [field: Within(0, 1e9)] double Moment
);
