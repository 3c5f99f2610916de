using System.Numerics;

namespace ZarnCharacter.Graph;

/// <summary>What can be counted with, from narrow to wide.</summary>
public enum ArithmeticValueType
{
    Float = 1,
    Vector2 = 2,
    Vector3 = 3,
}
