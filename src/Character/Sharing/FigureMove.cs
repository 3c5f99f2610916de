namespace ZarnCharacter;

/// <summary>
/// Movement and weapon type of a character, as sent over the network. Each value is the animation parameter of the same name in
/// <see cref="MotionNames"/>.
/// </summary>
public readonly record struct FigureMove(
    [field: Within(-10, 10)] float Speed,
    [field: Within(-10, 10)] float MovementSpeed,
    [field: Within(-10, 10)] float MovementX,
    [field: Within(-10, 10)] float MovementZ,
    [field: Within(-1, 20)] int GunType,
    [field: Within(-1, 20)] int MeleeType
);
