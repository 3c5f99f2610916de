namespace ZarnCharacter;

/// <summary>Factors on all that he does, by what he is about.</summary>
public sealed class FighterSpeedSettings
{
    public bool Enabled;
    public float Patrol = 1f,
        TakeCover = 1f,
        SwitchCover = 1f,
        RetreatToCover = 1f,
        Avoid = 1f,
        Circle = 1f,
        Assault = 1f,
        Search = 1f,
        Investigate = 1f,
        Flee = 1f;

    /// <summary>Null where he keeps the pace that he had.</summary>
    public float? Of(FighterState state) =>
        state switch
        {
            FighterState.none or FighterState.idle or FighterState.idleButAlerted or FighterState.patrol => Patrol,
            FighterState.takeCover => TakeCover,
            FighterState.takeDefenseCover or FighterState.retreatToCover => RetreatToCover,
            FighterState.switchCover => SwitchCover,
            FighterState.avoidAndFight or FighterState.avoidGrenade => Avoid,
            FighterState.runAway or FighterState.flee => Flee,
            FighterState.circle => Circle,
            FighterState.assault => Assault,
            FighterState.search => Search,
            FighterState.investigate => Investigate,
            _ => null,
        };
}
