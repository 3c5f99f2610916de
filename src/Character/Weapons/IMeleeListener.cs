namespace ZarnCharacter;

/// <summary>Sits on a weapon for blows and hears how they go.</summary>
public interface IMeleeListener
{
    void OnMeleeAttack();
    void OnMeleeHit();
    void OnMeleeMoment();
}
