namespace ZarnCharacter;

/// <summary>Something that a figure does from beginning to end, while its driver lets go of it.</summary>
/// <param name="AnimationTrigger">Begins the motion.</param>
public readonly record struct CharacterProcess(string? AnimationTrigger, bool CanAim = false, bool LeavesCover = true);
