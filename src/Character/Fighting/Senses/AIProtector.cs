namespace ZarnCharacter;

/// <summary>Fights those first who are near to somebody else.</summary>
public sealed class AIProtector : AIBase
{
    public BaseActor? Target;

    [Runtime]
    BaseActor? told;

    protected override void OnEnabled() => told = null;

    protected override void Think()
    {
        if (ReferenceEquals(told, Target))
            return;
        told = Target;
        Message("ToSetThreatReference", Target);
    }
}
