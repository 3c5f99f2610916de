using static ZarnWorld.Players;

namespace ZarnWorld;

/// <summary>
/// The written music of the game. All pieces use only the notes of C major, and alternate between full and quiet phrases.
/// </summary>
public static class GameMusic
{
    const string Home = "Am9 Fmaj7 Cmaj7 G6 Am9 Fmaj7 Dm9 Em7";
    const string Away = "Dm9 G6 Cmaj7 Am7 Dm9 Em7 Fmaj7 G6";
    const string Dusk = "Fmaj7 Em7 Dm7 Am7 Fmaj7 G6 Am9 Am9";
    const string Bright = "Cmaj7 G6 Am7 Fmaj7 Cmaj7 G6 Fmaj7 G6";
    const string Lift = "Fmaj7 G6 Cmaj7 Am7 Fmaj7 G6 Cmaj7 Cmaj7";

    /// <summary>Calm and slightly dark. Repeats after almost four minutes.</summary>
    public static Piece Garage { get; } =
        new(
            "Garage",
            beatsPerMinute: 84f,
            [
                new(Keys | Pad | Hats, Home),
                new(Keys | Rhythm, Home),
                new(
                    Keys | Rhythm,
                    Home,
                    """
                    E5:3 D5:1 C5:4 | A4:6 C5:2 | B4:3 C5:1 G4:4 | -:2 D5:2 B4:4
                    C5:3 B4:1 A4:4 | C5:6 D5:2 | E5:3 D5:1 A4:4 | B4:8
                    """
                ),
                new(
                    Keys | Pad | Rhythm,
                    Away,
                    """
                    A4:2 D5:2 F5:4 | E5:3 D5:1 B4:4 | C5:6 G4:2 | A4:4 -:4
                    A4:2 D5:2 F5:4 | G5:3 E5:1 D5:4 | C5:4 E5:4 | D5:8
                    """
                ),
                new(
                    Guitar | Pad,
                    Dusk,
                    """
                    A4:4 C5:4 | B4:6 G4:2 | A4:4 F4:4 | E4:8
                    A4:4 C5:4 | D5:6 E5:2 | C5:3 B4:1 A4:4 | -:8
                    """
                ),
                new(Guitar | Bass | Hats, Home),
                new(
                    Keys | Guitar | Rhythm,
                    Home,
                    """
                    E5:3 D5:1 C5:4 | A4:4 C5:2 D5:2 | E5:3 G5:1 E5:4 | D5:6 E5:2
                    G5:3 E5:1 C5:4 | A4:3 C5:1 E5:4 | D5:3 C5:1 A4:4 | G4:4 B4:4
                    """
                ),
                new(Guitar | Rhythm, Away),
                new(
                    Keys | Pad | Rhythm,
                    Dusk,
                    """
                    A4:4 C5:4 | B4:3 D5:1 G4:4 | A4:4 F4:4 | G4:3 A4:1 E4:4
                    C5:3 D5:1 E5:4 | D5:3 B4:1 G4:4 | A4:8 | -:8
                    """
                ),
                new(Guitar | Pad, Away),
            ]
        );

    /// <summary>Light music for the pages after a drive, whatever its result.</summary>
    public static Piece Results { get; } =
        new(
            "Results",
            beatsPerMinute: 104f,
            [
                new(Keys | Guitar | Rhythm, Bright),
                new(
                    Keys | Rhythm,
                    Bright,
                    """
                    G4:2 C5:2 E5:4 | D5:3 C5:1 B4:4 | C5:2 E5:2 G5:4 | E5:3 D5:1 C5:4
                    G4:2 C5:2 E5:4 | D5:3 E5:1 G5:4 | A4:4 C5:4 | D5:6 B4:2
                    """
                ),
                new(
                    Guitar | Pad | Bass | Hats,
                    Lift,
                    """
                    A4:3 C5:1 F5:4 | E5:2 D5:6 | C5:4 G4:4 | A4:8
                    A4:3 C5:1 F5:4 | G5:3 E5:1 D5:4 | E5:4 C5:4 | -:8
                    """
                ),
                new(Keys | Guitar | Pad | Rhythm, Lift),
            ]
        );
}
