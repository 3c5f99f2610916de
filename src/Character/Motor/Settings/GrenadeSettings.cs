using System.Numerics;

namespace ZarnCharacter;

/// <summary>Grenades of a character, and how it throws them.</summary>
public sealed class GrenadeSettings
{
    public SceneObject? Left;
    public SceneObject? Right;

    /// <summary>In m/s.</summary>
    public float MaxVelocity = 14f;

    /// <summary>In m/s².</summary>
    public float Gravity = 12.5f;

    /// <summary>Seconds of flight between two points of the path.</summary>
    public float Step = 0.05f;

    /// <summary>Point at which the right hand lets go: right, up, and forward from the character's position.</summary>
    public Vector3 StandingOrigin = new(0.2f, 1.7f, 0.3f);

    /// <summary>Point at which the right hand lets go while crouching: right, up, and forward from the character's position.</summary>
    public Vector3 CrouchOrigin = new(0.2f, 1.2f, 0.3f);

    /// <summary>Whether a hit during the throw makes the character drop the grenade.</summary>
    public bool DropOnHit = true;
}
