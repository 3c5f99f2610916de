namespace ZarnCharacter;

/// <summary>Calls friends when he is badly hurt.</summary>
public sealed class AIRegrouperHealth : AIBaseRegrouper
{
    /// <summary>Share of his health.</summary>
    public float Health = 0.4f;

    protected override void Think()
    {
        if (Figure.HealthFraction < Health)
            RegroupOnce();
    }
}
