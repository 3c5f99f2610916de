namespace ZarnCharacter;

public enum FormationType
{
    Free = 0,
    Square = 1,
    Line = 2,
}
