using System.Numerics;

namespace ZarnCharacter;

/// <summary>What somebody throws, and how.</summary>
public sealed class GrenadeSettings
{
    public SceneObject? Left,
        Right;

    /// <summary>m/s.</summary>
    public float MaxVelocity = 14f;

    /// <summary>m/s².</summary>
    public float Gravity = 12.5f;

    /// <summary>Seconds of flight between two points of the path.</summary>
    public float Step = 0.05f;

    /// <summary>From where it leaves the hand, for the right one: right, up, ahead.</summary>
    public Vector3 StandingOrigin = new(0.2f, 1.7f, 0.3f),
        CrouchOrigin = new(0.2f, 1.2f, 0.3f);

    /// <summary>Who is hit while throwing lets go of it.</summary>
    public bool DropOnHit = true;
}
