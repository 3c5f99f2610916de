namespace ZarnCharacter;

/// <summary>Settings for climbing and vaulting. Times are shares of the animation's length.</summary>
public sealed class ClimbSettings
{
    public float CapsuleHeight = 1.5f;

    /// <summary>Time at which the body starts to pass through obstacles.</summary>
    public float CollisionOff = 0.3f;

    /// <summary>Time at which the body collides with obstacles again.</summary>
    public float CollisionOn = 0.7f;
}
