namespace ZarnCharacter;

/// <summary>Whom a search is for, seen from who searches.</summary>
public enum ActorTeam
{
    All = 0,
    Friendly = 1,
    Enemy = 2,
}
