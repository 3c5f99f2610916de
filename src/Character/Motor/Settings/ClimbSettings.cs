namespace ZarnCharacter;

/// <summary>How somebody gets onto or over something. Times are shares of the motion.</summary>
public sealed class ClimbSettings
{
    public float CapsuleHeight = 1.5f;

    /// <summary>Between these the body passes through what it climbs.</summary>
    public float CollisionOff = 0.3f,
        CollisionOn = 0.7f;
}
