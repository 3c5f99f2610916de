namespace ZarnCharacter;

/// <summary>Calls friends when it is told to.</summary>
public sealed class AIRegrouperButton : AIBaseRegrouper;
