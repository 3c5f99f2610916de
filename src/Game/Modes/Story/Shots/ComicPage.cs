using Nimbo.UI;

namespace ZarnStudios;

/// <summary>Five drawn pictures on one page, over the loading of a mission: who has read them, or skips them, finds himself in the
/// last.</summary>
public sealed class ComicPage : Component
{
    /// <summary>Only what the player must answer lies over it.</summary>
    const int CanvasOrder = Popups.CanvasOrder - 1;
    const float SecondsToSkip = 6f,
        GoneSeconds = 0.4f;

    /// <summary>Whoever waits longer for a place has been told why.</summary>
    const float LongestSeconds = 60f;

    public static ComicPage? Instance;

    /// <summary>Seconds for each picture, and those in which it appears.</summary>
    public float interval = 1.5f,
        fadeDuration = 0.5f;

    [Authored]
    public CanvasGroup Page = null!;

    [Authored]
    public CanvasGroup[] Pictures = [];

    [Authored]
    public Button skipButton = null!;

    [Authored]
    public SceneObject Waiting = null!;

    /// <summary>He has seen the page before.</summary>
    public bool CanSkipAtOnce;

    [Runtime]
    float seconds;

    [Runtime]
    bool isRead;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        Hear(skipButton.OnClick, Finish);
        Hear(Events.Common.LoadGarage, () => Destroy(SceneObject));
    }

    protected override void OnFrame()
    {
        if (isRead)
            return;
        seconds += Time.UnscaledDelta;
        for (var i = 0; i < Pictures.Length; i++)
            Pictures[i].Opacity = Ease(Math.Clamp((seconds - i * interval) / fadeDuration, 0f, 1f));
        if (!skipButton.IsActiveAndEnabled && (CanSkipAtOnce || seconds >= SecondsToSkip))
            skipButton.SceneObject.SetActive(true);
        if (seconds >= Pictures.Length * interval)
            Finish();
    }

    static float Ease(float share) => share * share * (3f - 2f * share);

    void Finish()
    {
        isRead = true;
        foreach (var picture in Pictures)
            picture.Opacity = 1f;
        skipButton.SceneObject.SetActive(false);
        Waiting.SetActive(true);
    }

    /// <summary>Ends when the player has read the page; at once where there is none.</summary>
    public static async Task Read(EngineObject mission)
    {
        if (Instance.Alive() is { } page)
            await Delay.Until(() => page is { IsDestroyed: true } or { isRead: true }, LongestSeconds, mission);
    }

    /// <summary>The world comes out behind it.</summary>
    public static void TurnOver()
    {
        if (Instance.Alive() is not { } page)
            return;
        page.Page.BlocksPointer = false;
        page.Page.Fade(0f, GoneSeconds).Unscaled();
        Destroy(page.SceneObject, GoneSeconds);
    }

    public static void Show(MissionDesign mission)
    {
        if (Instance.Alive() is { } old)
            Destroy(old.SceneObject);
        var canvas = Kit.Canvas("Comic page", CanvasOrder);
        var (page, pictures) = ComicLook.Draw(canvas, mission);
        var skip = Kit.Button(page, "SKIP", ButtonStyle.Accent, Icons.Play, "Skip pictures")
            .Sized(220f, Sizes.SmallButtonHeight)
            .At(1f, 0f, -40f, 14f)
            .AsMain()
            .AsBack()
            .Hidden();
        var waiting = Kit.Text(page, "LOADING", Sizes.Heading, "Waiting", isBold: true, color: ComicLook.Ink, frame: "<i>{0}…</i>")
            .At(1f, 0f, -40f, 20f)
            .Hidden();
        canvas.SceneObject.AddComponent<ComicPage>(p =>
        {
            (p.Page, p.Pictures, p.skipButton, p.Waiting) = (page.GetComponent<CanvasGroup>()!, pictures, skip, waiting.SceneObject);
            p.CanSkipAtOnce = ResetManager.Instance.Alive()?.resetStory == true;
        });
    }
}
