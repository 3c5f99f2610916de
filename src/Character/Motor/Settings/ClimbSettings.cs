namespace ZarnCharacter;

/// <summary>Settings for climbing and vaulting.</summary>
public sealed class ClimbSettings
{
    public float CapsuleHeight = 1.5f;

    /// <summary>Progress of the animation, 0 to 1, at which the body starts to pass through obstacles.</summary>
    public float CollisionOff = 0.3f;

    /// <summary>Progress of the animation, 0 to 1, at which the body collides with obstacles again.</summary>
    public float CollisionOn = 0.7f;
}
