namespace ZarnTrials;

/// <summary>How much of the tires' grip a driver dares to use.</summary>
public enum Courage
{
    Careful,
    Middling,
    Bold,
}
