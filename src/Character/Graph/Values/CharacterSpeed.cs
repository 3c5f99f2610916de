/*
 * Value stores these as numbers, so an empty speed is Walk.
 */
namespace ZarnCharacter.Graph;

public enum CharacterSpeed
{
    Walk = 0,
    Run = 1,
    Sprint = 2,
}
