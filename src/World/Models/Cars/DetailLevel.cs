namespace ZarnWorld;

/// <summary>How finely a model is made.</summary>
public enum DetailLevel
{
    Near,
    Middle,
    Far,
    Distant,
    Shadow,
}
