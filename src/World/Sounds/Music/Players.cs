namespace ZarnWorld;

/// <summary>The instruments that play in a phrase.</summary>
[Flags]
enum Players
{
    None = 0,
    Pad = 1,
    Keys = 2,
    Guitar = 4,
    Bass = 8,
    Drums = 16,
    Hats = 32,
    Rhythm = Bass | Drums | Hats,
}
