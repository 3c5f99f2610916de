namespace ZarnCharacter.Graph;

/// <summary>An event that a character receives, with up to four values.</summary>
public record struct EventDesc
{
    public AIEvent Type;

    /// <summary>ID of the custom trigger in the character's own graph.</summary>
    public int ID;

    /// <summary>Name of a custom trigger from another character, whose graph may use different IDs.</summary>
    public string? Name;

    public Value Value0;
    public Value Value1;
    public Value Value2;
    public Value Value3;

    public readonly Value this[int index] =>
        index switch
        {
            0 => Value0,
            1 => Value1,
            2 => Value2,
            3 => Value3,
            _ => default,
        };
}
