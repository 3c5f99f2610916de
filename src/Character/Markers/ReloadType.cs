namespace ZarnCharacter;

public enum ReloadType
{
    Magazine = 0,
    Bullet = 1,
    Pump = 2,
}
