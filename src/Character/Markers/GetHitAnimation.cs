namespace ZarnCharacter;

/// <summary>He has got over a hit.</summary>
public sealed class GetHitAnimation : CharacterMarker
{
    public override void OnLeft(Animator animator) => MotorOf(animator)?.CancelGetHit(0f);
}
