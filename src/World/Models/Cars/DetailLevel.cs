namespace ZarnWorld;

public enum DetailLevel
{
    Near,
    Middle,
    Far,
    Distant,
    Shadow,
}
