using System.Numerics;

namespace ZarnCharacter;

/// <summary>From the soles to between the shoulders, metres.</summary>
public sealed class ShoulderSettings
{
    public Vector3 Standing = new(0f, 1.4f, 0f),
        Crouching = new(0f, 0.9f, 0f);
}
