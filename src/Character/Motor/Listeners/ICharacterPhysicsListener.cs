using System.Numerics;

namespace ZarnCharacter;

/// <summary>Implemented by a character's components that react to its steps, jumps, and landings.</summary>
public interface ICharacterPhysicsListener
{
    void OnFootstep(Vector3 position);
    void OnJump();
    void OnLand();
}
