namespace ZarnStudios;

/// <summary>A banner with the result of a story mission or a parking stage. After a failed parking stage, it opens the end page.</summary>
public sealed class StoryMissionPanel : UISubPanel
{
    const int HoldMilliseconds = 5000;

    /// <summary>Damping that stops the car once the player no longer drives it.</summary>
    const float StopDamping = 20f;

    /// <summary>Width of the time's text. It leaves room for the reason why a mission failed, which is shown instead of the time.</summary>
    const float ReasonWidth = 900f;

    /// <summary>Height of the banner's middle as a share of the screen. In parking, the display is above it.</summary>
    const float ParkingHeight = 0.6f;

    /// <summary>Height of the banner's middle as a share of the screen. The last shots show the player below it.</summary>
    const float MissionHeight = 0.8f;

    const string Won = "WELL PARKED!";
    const string Lost = "STAGE FAILED";
    const string MissionWon = "MISSION PASSED";
    const string MissionLost = "MISSION FAILED";

    [Authored]
    public TextLabel ResultText = null!;

    [Authored]
    public TextLabel TimeText = null!;

    [Authored]
    public TextLabel LevelText = null!;

    [Authored]
    public Image Line = null!;

    [Authored]
    public RectTransform Band = null!;

    /// <summary>Set when a result is shown, so it isn't shown twice.</summary>
    [Runtime]
    public bool once;

    public void Init(bool win)
    {
        if (once)
            return;
        once = true;
        Line.Color = win ? Palette.Good : Palette.Bad;
        if (GamePlayManager.Mode == GamePlayManager.GameModeEnum.parking && ParkModeManager.Instance.Alive() is { } levels)
        {
            MoveTo(ParkingHeight);
            ShowParking(levels, win);
        }
        else if (StoryModeManager.Instance.Alive() is { } stories)
        {
            MoveTo(MissionHeight);
            ResultText.Say(win ? MissionWon : MissionLost);
            LevelText.Say(StoryModeManager.Design?.Title ?? "");
            if (win || stories.Reason.Length == 0)
                TimeText.Text = RaceModeManager.FormatTime(stories.currentStoryTime);
            else
                TimeText.Say(stories.Reason);
        }
    }

    void MoveTo(float height)
    {
        Band.AnchorMin = new(0f, height);
        Band.AnchorMax = new(1f, height);
    }

    async void ShowParking(ParkModeManager levels, bool win)
    {
        ResultText.Say(win ? Won : Lost);
        LevelText.Say("STAGE {0}", levels.parkIndex + 1);
        TimeText.Text = RaceModeManager.FormatTime(levels.totalTime);
        if (!win)
            Stop(levels);
        var level = levels.parkPrefab;
        await Delay.Milliseconds(HoldMilliseconds, this);
        if (win)
            Stop(levels);
        once = false;
        // By now, the player may have left.
        if (win || !level || level != levels.parkPrefab || GamePlayUIManager.Instance.Alive()?.parkLastPanel.Alive() is not { } end)
            return;
        SceneObject.SetActive(false);
        end.Show();
        end.Init(false);
    }

    static void Stop(ParkModeManager levels)
    {
        if (!levels.carGo)
            return;
        levels.carGo.Enabled = false;
        if (levels.carGo.Rigidbody is { } body)
            body.LinearDamping = StopDamping;
    }

    public static StoryMissionPanel Add(Component canvas)
    {
        var page = Kit.Area(canvas, "Mission result").Filling();
        page.SceneObject.AddComponent<CanvasGroup>();
        var band = Kit.Fill(page, "Band", Palette.BackLow with { A = 0.78f });
        var rect = band.RectOf();
        rect.SizeDelta = new(0f, 300f);
        var line = Kit.Fill(band, "Line", Palette.Good).Sized(420f, 6f).At(0.5f, 1f);
        var result = Kit.Text(band, Won, 104f, "Result", isBold: true, alignment: TextAlignment.Middle, frame: "<i>{0}</i>")
            .Sized(1700f, 130f)
            .At(0.5f, 1f, 0f, -46f);
        result.Wraps = false;
        result.MinFontSize = 40f;
        var level = Kit.Text(band, "", Sizes.Heading, "Level", color: Palette.Muted, alignment: TextAlignment.Right)
            .Sized(600f, 50f)
            .At(0.5f, 0f, -320f, 44f);
        var time = Kit.Text(band, "00.00.000", Sizes.Heading, "Time", isBold: true, alignment: TextAlignment.Left)
            .Sized(ReasonWidth, 50f)
            .At(0.5f, 0f, 20f + ReasonWidth / 2f, 44f);
        return page.SceneObject.AddComponent<StoryMissionPanel>(p =>
        {
            p.ResultText = result;
            p.TimeText = time;
            p.LevelText = level;
            p.Line = line;
            p.Band = rect;
        });
    }
}
