namespace Nimbo.UI;

/// <summary>
/// Base class of all match previews: a dark cover that closes automatically, because the other players are already waiting.
/// </summary>
public abstract class MatchmakingPreview : Component, IMatchmakingPreview
{
    protected const float ButtonHeight = 104f;

    /// <summary>Number of times that the preview was opened. The timer of an earlier opening is ignored.</summary>
    [Runtime]
    int latestOpening;

    public abstract void Draw(NimboStartMatchResult match);

    protected override async void OnEnabled()
    {
        const int milliseconds = 5000;
        var thisOpening = ++latestOpening;
        await Delay.Milliseconds(milliseconds, this);
        if (thisOpening == latestOpening)
            StartMatch();
    }

    public void StartMatch() => SceneObject.SetActive(false);

    private protected static T Add<T>(RectTransform root, string title, Action<T> setUp)
        where T : MatchmakingPreview, new()
    {
        root.SceneObject.AddComponent<FadeIn>();
        Kit.Fill(root, "Veil", Palette.BackLow with { A = 0.94f }).Filling();
        var heading = Kit.Title(root, title);
        heading.Sized(1500f, 76f).At(0.5f, 1f, 0f, -120f);
        heading.Alignment = TextAlignment.Middle;
        heading.Wraps = false;
        heading.MinFontSize = 30f;
        var preview = root.SceneObject.AddComponent(setUp);
        Kit.Button(root, "CONTINUE", ButtonStyle.Accent)
            .Sized(420f, ButtonHeight)
            .At(0.5f, 0f, 0f, 96f)
            .AsMain()
            .AsBack()
            .Calls(preview, nameof(StartMatch));
        return preview;
    }
}
