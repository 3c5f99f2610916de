namespace ZarnCharacter.Graph;

/// <summary>Where somebody looks while he walks, seen from his way.</summary>
public enum CharacterFacing
{
    None = 0,
    Front = 1,
    Back = 2,
    Left = 3,
    Right = 4,
}
