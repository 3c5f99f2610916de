namespace ZarnCharacter;

public enum ToolType
{
    none = 0,
    radio = 1,
    phone = 2,
    flashlight = 3,
}
