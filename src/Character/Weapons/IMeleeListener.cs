namespace ZarnCharacter;

/// <summary>Implemented by a melee weapon's components that react to its attacks.</summary>
public interface IMeleeListener
{
    void OnMeleeAttack();
    void OnMeleeHit();
    void OnMeleeMoment();
}
