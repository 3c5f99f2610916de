namespace ZarnCharacter;

/// <summary>Something that the game asked for by name is done.</summary>
public sealed class CustomAnimation : CharacterMarker
{
    public override void OnLeft(Animator animator) => animator.SendMessage(nameof(CharacterMotor.OnFinishCustomAction));
}
