namespace ZarnCharacter;

/// <summary>Whether hands, head and eyes reach for what they shall.</summary>
public sealed class IKSettings
{
    public bool Enabled = true;
}
