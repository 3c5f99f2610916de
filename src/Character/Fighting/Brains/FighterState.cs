namespace ZarnCharacter;

public enum FighterState
{
    none = 0,
    idle = 1,
    idleButAlerted = 2,
    patrol = 3,
    standAndFight = 4,
    keepCloseTo = 5,
    maintainPosition = 6,
    takeCover = 7,
    takeDefenseCover = 8,
    switchCover = 9,
    retreatToCover = 10,
    fightInCover = 11,
    hideInCover = 12,
    avoidAndFight = 13,
    runAway = 14,
    avoidGrenade = 15,
    circle = 16,
    assault = 17,
    search = 18,
    investigate = 19,
    flee = 20,
    call = 21,
    process = 22,
}
