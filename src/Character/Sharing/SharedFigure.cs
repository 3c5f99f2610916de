using System.Numerics;

namespace ZarnCharacter;

/// <summary>State of a character, as its owner's machine sends it to the others.</summary>
/// <param name="Actions">Flags of <see cref="SharedActions"/>.</param>
/// <param name="Weapon">Index of the weapon in the hands; -1 for empty hands.</param>
/// <param name="Moment">Time of this state. Other machines show it together with the pose of that moment.</param>
public readonly record struct SharedFigure(
    [field: Within(-NetworkTransform.MaxCoordinate, NetworkTransform.MaxCoordinate)] Vector3 AimTarget,
    [field: Within(0, (int)SharedActions.Strikes * 2 - 1)] int Actions,
    [field: Within(-1, 100)] int Weapon,
    [field: Within(0, 1e9)] double Moment
);
