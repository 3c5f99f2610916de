using System.Numerics;

namespace ZarnCharacter;

/// <summary>Position between the shoulders, in meters from the soles.</summary>
public sealed class ShoulderSettings
{
    public Vector3 Standing = new(0f, 1.4f, 0f);
    public Vector3 Crouching = new(0f, 0.9f, 0f);
}
