namespace Nimbo.UI;

/// <summary>Card of a running battle pass: the player's progress and the time left.</summary>
public sealed class BattlePassFrame : Component
{
    internal const float Height = 168f;

    [Authored]
    public TextLabel Title = null!;

    [Authored]
    public TextLabel Time = null!;

    [Authored]
    public TextLabel CurrentLevel = null!;

    [Authored]
    public TextLabel CurrentExp = null!;

    [Authored]
    public BattlePassBadge Badge = null!;

    [Authored]
    public SceneObject LockBlock = null!;
    public Image? Progress;

    [Runtime]
    public string BattlePassID { get; private set; } = "";

    [Runtime]
    public DateTime? EndDate { get; private set; }

    [Runtime]
    public BattlePassPrefabs PassPrefabs { get; private set; } = null!;

    [Runtime]
    public RectTransform Rect { get; private set; } = null!;

    protected override void OnCreated() => (PassPrefabs, Rect) = (NimboScriptable.Get<BattlePassPrefabs>(), this.RectOf());

    /// <param name="ended">Called when the pass ends, since another one may start then.</param>
    public void Draw(BattlePassUserInfo state, Action ended)
    {
        (BattlePassID, EndDate, Name) = (state.BattlePassID, state.EndDate, state.BattlePassID);
        Title.Say(state.BattlePassName);
        CurrentLevel.Text = (state.PlayerLevel + 1).ToString(); // Counted from 1, like the level slots.
        CurrentExp.Text = $"{state.ExpOfCurrentLevel.Localized()}/{state.ExpStep.Localized()}";
        if (Progress)
            Progress.FillAmount = (float)state.ExpOfCurrentLevel / Math.Max(state.ExpStep, 1);
        Badge.UpdatePassBadge(state.RewardBadgeCount);
        LockBlock.SetActive(!state.IsActive);
        Time.GetComponent<CountdownLabel>()!.CountDownTo(EndDate, BattlePassUtils.GetFrameTimeLabel, ended);
        Transform.SetAsFirstSibling();
    }

    public void OpenPassWindow() => UIView.ShowWindow(PassPrefabs.BattlePassWindow).GetComponent<BattlePassWindow>()!.Load(BattlePassID);

    internal static void Build(RectTransform root)
    {
        const float numberSize = 112f;
        const float wordsX = 160f;
        var ground = Kit.Card(root, "Ground").Filling();
        (ground.Color, ground.LowerColor) = (Color.Parse("#5A2410"), Color.Parse("#231626"));
        var number = Kit.Fill(ground, "Level", Palette.Accent, numberSize).Sized(numberSize, numberSize).At(0f, 0.5f, 24f);
        number.LowerColor = Palette.AccentLow;
        number.CatchesPointer = false;
        var level = Kit.Text(number, "", 58f, "Number", isBold: true, alignment: TextAlignment.Middle).Filling();
        var title = Kit.Text(ground, "", 40f, "Title", isBold: true, frame: "<i>{0}</i>").Sized(560f, 50f).At(0f, 1f, wordsX, -20f);
        var clock = Kit.Icon(ground, Icons.Clock, 24f, Palette.Muted).At(0f, 1f, wordsX, -80f);
        var time = Kit.Text(ground, "", Sizes.Caption, "Time", color: Palette.Muted).Sized(420f, 32f).At(0f, 1f, wordsX + 34f, -76f);
        time.HasEvenDigits = true;
        clock.CatchesPointer = false;
        time.SceneObject.AddComponent<CountdownLabel>();
        var bar = Kit.ProgressBar(ground, 0f, name: "Experience");
        var rail = bar.Transform.Parent!.GetComponent<Image>()!;
        rail.CatchesPointer = bar.CatchesPointer = false;
        (rail.RectOf().AnchorMin, rail.RectOf().AnchorMax) = (new(0f, 0f), new(1f, 0f));
        (rail.RectOf().OffsetMin, rail.RectOf().OffsetMax) = (new(wordsX, 22f), new(-190f, 40f));
        var experience = Kit.Text(ground, "", Sizes.Caption, "Points", isBold: true, alignment: TextAlignment.Right)
            .Sized(150f, 32f)
            .At(1f, 0f, -24f, 15f);
        foreach (var label in (TextLabel[])[title, time, experience])
        {
            label.Wraps = false;
            label.MinFontSize = 16f;
        }
        Kit.Icon(ground, Icons.Right, 44f, Palette.Text).At(1f, 0.5f, -24f, 18f);
        var locked = Kit.Fill(ground, "Locked", Palette.BackLow with { A = 0.6f }, Sizes.Radius).Filling();
        locked.CatchesPointer = false;
        Kit.Icon(locked, Icons.Lock, 54f).At(0.5f, 0.5f);
        root.Sized(0f, Height);
        var badge = BaseBadge.Add<BattlePassBadge>(ground);
        var frame = root.SceneObject.AddComponent<BattlePassFrame>(f =>
        {
            f.Title = title;
            f.Time = time;
            f.CurrentLevel = level;
            f.CurrentExp = experience;
            f.Badge = badge;
            f.LockBlock = locked.Hidden().SceneObject;
            f.Progress = bar;
        });
        Kit.Clickable(ground).Calls(frame, nameof(OpenPassWindow));
    }
}
