namespace ZarnCharacter;

/// <summary>Settings for inverse kinematics.</summary>
public sealed class IKSettings
{
    public bool Enabled = true;
}
