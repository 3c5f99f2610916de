namespace ZarnStudios;

/// <summary>Progress of the tutorial, as stored in the preference "tutorial_level".</summary>
public static class TutorialLevel
{
    public const int NewPlayer = 0;
    public const int SecondRace = 4;
    public const int Upgrade = 5;
    public const int ThirdRace = 7;
    public const int Showroom = 8;
    public const int AfterShowroom = 12;
    public const int Over = 13;
}
