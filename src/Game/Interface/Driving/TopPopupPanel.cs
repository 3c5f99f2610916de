namespace ZarnStudios;

/// <summary>The banner at the top of the screen. It stays until its timer bar has run out.</summary>
public sealed class TopPopupPanel : Component
{
    public enum TopPopupEnum
    {
        story1 = 0,
        story2 = 1,
        story3 = 2,
    }

    [Authored]
    public Image timerBarImage = null!;

    [Authored]
    public Image BG = null!;

    [Authored]
    public TextLabel descText = null!;

    /// <summary>Seconds for which the banner stays.</summary>
    public float timer = 12f;

    [Runtime]
    float currentTime;

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.ShowTopPopupPanel, ShowTopPopupPanel);
        Hear(Events.UIGamePlay.StoryMissionCompleted, _ => currentTime = -1f);
        Hear(Events.Common.LoadGarage, () => currentTime = -1f);
    }

    public void ShowTopPopupPanel(TopPopupEnum kind, string text)
    {
        descText.Say(text);
        currentTime = timer;
        BG.SceneObject.SetActive(true);
    }

    protected override void OnFrame()
    {
        if (!BG.SceneObject.ActiveSelf)
            return;
        if (currentTime < 0f)
            BG.SceneObject.SetActive(false);
        else
            timerBarImage.FillAmount = currentTime / timer;
        currentTime -= Time.Delta;
    }

    public static TopPopupPanel Add(Component canvas)
    {
        var area = Kit.Area(canvas, "Top banner").Filling();
        var plate = Kit.Fill(area, "Banner", Palette.BackLow with { A = 0.75f }, Sizes.Radius).Sized(1000f, 96f).At(0.5f, 1f, 0f, -128f);
        var text = Kit.Text(plate, "", Sizes.Body, "Text", isBold: true, alignment: TextAlignment.Middle)
            .Sized(960f, 44f)
            .At(0.5f, 1f, 0f, -16f);
        text.Wraps = false;
        text.MinFontSize = 16f;
        var bar = Kit.ProgressBar(plate, 1f);
        bar.Transform.Parent!.GetComponent<Image>()!.Sized(960f, 10f).At(0.5f, 0f, 0f, 12f);
        plate.Hidden();
        return area.SceneObject.AddComponent<TopPopupPanel>(p => (p.BG, p.timerBarImage, p.descText) = (plate, bar, text));
    }
}
