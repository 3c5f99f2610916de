namespace ZarnCharacter;

/// <summary>How somebody goes and what kind of weapon he holds: values of <see cref="MotionNames"/>, as they travel.</summary>
public readonly record struct FigureMove(float Speed, float MovementSpeed, float MovementX, float MovementZ, int GunType, int MeleeType);
