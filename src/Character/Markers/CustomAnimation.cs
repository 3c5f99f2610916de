namespace ZarnCharacter;

/// <summary>Ends an action that the game requested by name.</summary>
public sealed class CustomAnimation : CharacterMarker
{
    public override void OnLeft(Animator animator) => animator.SendMessage(nameof(CharacterMotor.OnFinishCustomAction));
}
