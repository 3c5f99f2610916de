namespace ZarnCharacter;

/// <summary>Seconds until he runs from a grenade, and for which he does.</summary>
public sealed class FighterGrenadeAvoidSettings
{
    public float ReactionTime = 1f,
        Duration = 2f;
}
