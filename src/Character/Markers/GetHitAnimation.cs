namespace ZarnCharacter;

/// <summary>Ends the reaction to a hit.</summary>
public sealed class GetHitAnimation : CharacterMarker
{
    public override void OnLeft(Animator animator) => MotorOf(animator)?.CancelGetHit(0f);
}
