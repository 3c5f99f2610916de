namespace ZarnCharacter;

public sealed class FighterRetreatSettings
{
    /// <summary>With less he hides.</summary>
    public float Health = 25f;

    /// <summary>Seconds until he fights again.</summary>
    public float HideDuration = 3f;
}
