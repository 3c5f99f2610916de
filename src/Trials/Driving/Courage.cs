namespace ZarnTrials;

/// <summary>How much of what the tyres could do a driver asks of them.</summary>
public enum Courage
{
    Careful,
    Middling,
    Bold,
}
