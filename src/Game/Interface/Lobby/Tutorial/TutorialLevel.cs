namespace ZarnStudios;

/// <summary>How far the tutorial has come: what "tutorial_level" holds. Nothing else of it is kept.</summary>
public static class TutorialLevel
{
    public const int NewPlayer = 0,
        SecondRace = 4,
        Upgrade = 5,
        ThirdRace = 7,
        Showroom = 8,
        CarBought = 12,
        Over = 13;
}
