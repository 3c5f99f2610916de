namespace ZarnCharacter;

public enum AIStartMode
{
    idle = 0,
    patrol = 1,
    alerted = 2,
    searchAround = 3,
    searchPosition = 4,
    investigate = 5,
}
