namespace ZarnCharacter;

/// <summary>How near to their leader those go who keep no fixed place; metres.</summary>
public sealed class FreeRoamSettings
{
    public float MaxDistance = 8f,
        FollowDistance = 2f;
}
