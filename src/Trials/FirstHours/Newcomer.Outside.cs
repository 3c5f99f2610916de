namespace ZarnTrials;

/// <remarks>What the player does at the wheel and on foot.</remarks>
sealed partial class Newcomer
{
    enum Mood
    {
        Plays,
        Leaves,
        Finishes,
    }

    /// <summary>In seconds. A race takes two minutes, a mission up to five.</summary>
    const float MaxDriveSeconds = 420f;

    /// <summary>Seconds between two checks on the autopilot.</summary>
    const float CheckInterval = 2f;

    /// <summary>Seconds after which a standing car with an AI driver counts as stuck.</summary>
    const float StuckSeconds = 30f;

    static readonly string[] WheelKeys =
    [
        "W",
        "W",
        "W",
        "A",
        "D",
        "S",
        "Space",
        "LeftShift",
        "C",
        "R",
        "F",
        "E",
        "Q",
        "X",
        "N",
        "M",
        "T",
        "Escape",
        "Enter",
    ];
    static readonly string[] FeetKeys =
    [
        "W",
        "W",
        "W",
        "A",
        "D",
        "S",
        "Space",
        "LeftShift",
        "LeftCtrl",
        "Q",
        "F",
        "R",
        "G",
        "V",
        "H",
        "M",
        "T",
        "Digit1",
        "Digit2",
        "Escape",
    ];

    void GoOut()
    {
        // The autopilot only knows the way in races and missions.
        var hasWay = RaceModeManager.IsRace || GamePlayManager.Mode == GamePlayManager.GameModeEnum.story;
        var mood = hasWay && Chance(0.5) ? Mood.Finishes : PickRandom<Mood>([Mood.Plays, Mood.Leaves]);
        complaints.Note($"# outside: {mood}");
        var until = played + (mood == Mood.Finishes ? MaxDriveSeconds : 10f + 40f * random.NextSingle());
        var moving = played;
        while (IsOutside && played < until)
        {
            if (mood == Mood.Finishes)
            {
                Do(IsFigureSet("driving") ? "autopilot on" : "walker on");
                Wait(CheckInterval);
                if (!IsFigureSet("driving") || game.NamedValues.TryRead("speedKmh", out var speed) && speed > 3.0)
                    moving = played;
                if (played - moving < StuckSeconds)
                    continue;
                TakePicture();
                complaints.Add($"The computer's driver stands still. {Situation}");
                break;
            }
            var key = PickRandom(IsFigureSet("driving") ? WheelKeys : FeetKeys);
            Do($"key {key} down");
            Wait(random.NextSingle() * (key == "W" ? 4f : 0.8f));
            Do($"key {key} up");
        }
        lastDriveAt = played;
        if (mood != Mood.Plays && IsOutside)
            GoHome();
    }
}
