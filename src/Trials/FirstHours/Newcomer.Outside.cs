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
    const float LongestDrive = 420f;

    /// <summary>Seconds between two checks on the autopilot.</summary>
    const float Glance = 2f;

    /// <summary>Seconds after which a standing car with an AI driver counts as stuck.</summary>
    const float LongestStand = 30f;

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
        var mood = hasWay && Chance(0.5) ? Mood.Finishes : One<Mood>([Mood.Plays, Mood.Leaves]);
        complaints.Note($"# outside: {mood}");
        var until = played + (mood == Mood.Finishes ? LongestDrive : 10f + 40f * random.NextSingle());
        var moving = played;
        while (IsOutside && played < until)
        {
            if (mood == Mood.Finishes)
            {
                Do(Reads("driving") ? "autopilot on" : "walker on");
                Wait(Glance);
                if (!Reads("driving") || game.Figures.TryRead("speedKmh", out var speed) && speed > 3.0)
                    moving = played;
                if (played - moving < LongestStand)
                    continue;
                TakePicture();
                complaints.Add($"The computer's driver stands still. {Where}");
                break;
            }
            var key = One(Reads("driving") ? WheelKeys : FeetKeys);
            Do($"key {key} down");
            Wait(random.NextSingle() * (key == "W" ? 4f : 0.8f));
            Do($"key {key} up");
        }
        inPagesSince = played;
        if (mood != Mood.Plays && IsOutside)
            GoHome();
    }
}
