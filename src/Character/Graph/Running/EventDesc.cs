namespace ZarnCharacter.Graph;

/// <summary>Something that has happened to a character, with up to four values.</summary>
public record struct EventDesc
{
    public AIEvent Type;

    /// <summary>The number of an author's signal within one graph.</summary>
    public int ID;

    /// <summary>The name of an author's signal that was sent to somebody else, whose graph may be another.</summary>
    public string? Name;
    public Value Value0,
        Value1,
        Value2,
        Value3;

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
