namespace Nimbo.UI;

/// <summary>The pages of a pass.</summary>
public enum BattlePassTitle
{
    NONE = 0,
    LEVELS = 1,
    BANK = 2,
    TASKS = 3,
    TICKETS = 4,
}
