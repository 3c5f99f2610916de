namespace ZarnStudios;

public sealed partial class TutorialPanel
{
    const int FirstHintStep = 21;
    const float LongestHintSeconds = 4f;

    /// <summary>What a driver has to know, and where he sees it.</summary>
    static readonly (string Title, string Text, string Target)[] DrivingHints =
    [
        ("GO", "W, arrow up or the right trigger.", "Gas"),
        ("BRAKE", "S, arrow down or the left trigger. Standing still you go backwards.", "Brake"),
        ("STEER", "A and D, the arrows or the left stick.", "Steering"),
        ("HANDBRAKE", "Space: the tail comes round.", "Handbrake"),
        ("NITRO", "Shift, while there is some left.", "Nitro"),
        ("YOUR PLACE", "Four cars, one winner.", "Place"),
        ("LOST?", "R puts you back on the road.", "Minimap"),
        ("READY?", "Follow the road. Good luck!", ""),
    ];

    [Runtime] bool isHinting;

    void RaceCountDownStarted()
    {
        var level = Level;
        Log.Info("RaceCountDownCompleted tutlevel : " + level);
        if (level == TutorialLevel.NewPlayer) StartGamePlayTutorial();
    }

    /// <summary>The race stands still meanwhile.</summary>
    public async void StartGamePlayTutorial()
    {
        isHinting = true;
        Time.Scale = 0f;
        await Delay.Milliseconds(1000, this);
        for (var i = 0; i < DrivingHints.Length && isHinting; i++)
        {
            var (title, text, target) = DrivingHints[i];
            Time.Scale = 0f;
            Ask(title, text, "OK", target, static () => { });
            Events.Analytics.ShowedTutorial.Call(FirstHintStep + i);
            await Delay.Until(() => !hint.IsOpen || !isHinting, LongestHintSeconds, this);
        }
        EndDrivingHints();
    }

    /// <summary>Also when the player leaves the race in the middle of a hint: the next one must run.</summary>
    void EndDrivingHints()
    {
        if (!isHinting) return;
        isHinting = false;
        if (hint) hint.Close();
        Time.Scale = 1f;
    }
}
