namespace ZarnCharacter;

/// <summary>Action that a character performs to its end without further input.</summary>
/// <param name="AnimationTrigger">Starts the animation.</param>
public readonly record struct CharacterProcess(string? AnimationTrigger, bool CanAim = false, bool LeavesCover = true);
