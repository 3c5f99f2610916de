namespace ZarnWorld;

/// <summary>Level of detail of a model.</summary>
public enum DetailLevel
{
    Near,
    Middle,
    Far,
    Distant,
    Shadow,
}
