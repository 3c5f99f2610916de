using System.Numerics;

namespace ZarnCharacter;

/// <summary>State of a character, as its owner's machine sends it to the others.</summary>
/// <param name="Deeds">Flags of <see cref="SharedDeeds"/>.</param>
/// <param name="Weapon">Index of the weapon in the hands; -1 for empty hands.</param>
/// <param name="Moment">Time of this state. Other machines show it together with the pose of that moment.</param>
public readonly record struct SharedFigure(
    [field: Within(-NetworkTransform.FarthestPlace, NetworkTransform.FarthestPlace)] Vector3 AimTarget,
    [field: Within(0, (int)SharedDeeds.Strikes * 2 - 1)] int Deeds,
    [field: Within(-1, 100)] int Weapon,
    [field: Within(0, 1e9)] double Moment
);
