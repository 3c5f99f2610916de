namespace ZarnCharacter.Graph;

/// <summary>Where a character looks while it moves, relative to its direction of movement.</summary>
public enum CharacterFacing
{
    None = 0,
    Front = 1,
    Back = 2,
    Left = 3,
    Right = 4,
}
