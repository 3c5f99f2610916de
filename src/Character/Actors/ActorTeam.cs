namespace ZarnCharacter;

/// <summary>Which actors a search includes, relative to the searching actor's side.</summary>
public enum ActorTeam
{
    All = 0,
    Friendly = 1,
    Enemy = 2,
}
