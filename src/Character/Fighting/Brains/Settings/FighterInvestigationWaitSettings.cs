namespace ZarnCharacter;

/// <summary>Seconds that an unseen enemy is still fought before somebody goes and looks.</summary>
public sealed class FighterInvestigationWaitSettings
{
    public float WaitForCovered = 10f,
        WaitForUncovered = 10f;
}
