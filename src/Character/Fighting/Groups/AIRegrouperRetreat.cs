namespace ZarnCharacter;

/// <summary>Gathers allies when the character retreats.</summary>
public sealed class AIRegrouperRetreat : AIBaseRegrouper
{
    public void OnRetreat() => RegroupOnce();
}
