namespace Nimbo.UI;

/// <summary>Reloads pages after a connection error, until they are loaded or closed. Meanwhile, a message shows the reason.</summary>
public sealed class PageReloader : Component
{
    const float PauseSeconds = 2f;
    const int CanvasOrder = 60;

    [Authored]
    public SceneObject Plate = null!;

    [Authored]
    public TextLabel Reason = null!;

    [Runtime]
    readonly List<FailedPage> pages = [];

    static PageReloader? instance;

    sealed class FailedPage(Component page, Action load)
    {
        public Component Page { get; } = page;
        public Action Load { get; } = load;
        public float Due { get; } = Time.UnscaledNow + PauseSeconds;

        /// <summary>
        /// Value of <see cref="ServiceClient.AnsweredCalls"/> when the page was loaded again, or null before that. If the value has
        /// increased since then, the service can be reached.
        /// </summary>
        public int? AnsweredBefore;
    }

    /// <summary>
    /// Loads a page again after a connection error. If the service has refused the call, the error is shown instead, since trying again
    /// wouldn't help.
    /// </summary>
    /// <param name="load">Called until it succeeds or the page is closed.</param>
    public static void Retry(Component page, NimboError error, Action load)
    {
        if (page.IsDestroyed || !page.IsActiveAndEnabled)
            return;
        if (error.NimboCode != ErrorCode.UNKNOWN || error.FabCode != PlayFabErrorCode.Unknown)
        {
            new PopupViewer().ShowFabError(error);
            return;
        }
        if (instance == null)
            instance = Make();
        instance!.pages.RemoveAll(one => one.Page == page && one.Load.Method == load.Method);
        instance.pages.Add(new(page, load));
        instance.Reason.Say("{0} Trying again…", error.ForPlayer);
    }

    protected override void OnFrame()
    {
        var answered = ServiceClient.Current.AnsweredCalls;
        for (var i = pages.Count - 1; i >= 0; i--)
        {
            var one = pages[i];
            if (one.Page.IsDestroyed || !one.Page.IsActiveAndEnabled || one.AnsweredBefore < answered)
                pages.RemoveAt(i);
            else if (one.AnsweredBefore is null && Time.UnscaledNow >= one.Due)
            {
                one.AnsweredBefore = answered;
                one.Load();
            }
        }
        if (Plate.ActiveSelf != pages.Count > 0)
            Plate.SetActive(pages.Count > 0);
    }

    static PageReloader Make()
    {
        var canvas = Kit.Canvas("Load trouble", CanvasOrder, takesFocus: false);
        var plate = Kit.Fill(canvas, "Plate", Palette.Sunk, Sizes.Radius).Sized(860f, 76f).At(0.5f, 0f, 0f, 28f);
        plate.CatchesPointer = false;
        Kit.Spinner(plate, 44f).At(0f, 0.5f, 20f);
        var reason = Kit.Text(plate, "", Sizes.Body, "Reason", isBold: true).Filling(84f, 0f, 24f, 0f);
        reason.Wraps = false;
        reason.MinFontSize = 16f;
        return canvas.SceneObject.AddComponent<PageReloader>(t => (t.Plate, t.Reason) = (plate.Hidden().SceneObject, reason));
    }
}
