namespace ZarnCharacter;

/// <summary>Calls friends to where he retreats.</summary>
public sealed class AIRegrouperRetreat : AIBaseRegrouper
{
    public void OnRetreat() => RegroupOnce();
}
