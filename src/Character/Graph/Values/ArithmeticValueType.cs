using System.Numerics;

namespace ZarnCharacter.Graph;

/// <summary>Types that can be used in calculations, from narrow to wide.</summary>
public enum ArithmeticValueType
{
    Float = 1,
    Vector2 = 2,
    Vector3 = 3,
}
