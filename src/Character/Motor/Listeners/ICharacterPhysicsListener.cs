using System.Numerics;

namespace ZarnCharacter;

/// <summary>Sits on somebody and hears what his feet do.</summary>
public interface ICharacterPhysicsListener
{
    void OnFootstep(Vector3 position);
    void OnJump();
    void OnLand();
}
