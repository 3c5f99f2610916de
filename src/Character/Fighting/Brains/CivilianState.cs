namespace ZarnCharacter;

public enum CivilianState
{
    idle = 0,
    walkAround = 1,
    follow = 2,
    flee = 3,
    call = 4,
}
