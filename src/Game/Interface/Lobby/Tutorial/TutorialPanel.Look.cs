namespace ZarnStudios;

public sealed partial class TutorialPanel
{
    /// <summary>Above the pages and the HUD, below messages.</summary>
    const int CanvasOrder = 60;

    public static TutorialPanel Add()
    {
        // A canvas without focus: keys can't reach the button by accident.
        var hidden = Kit.Canvas("Hidden controls", CanvasOrder, takesFocus: false);
        var skip = Kit.Clickable(Kit.Fill(hidden, "Skip tutorial", Color.Clear).Sized(90f, 70f).At(0.5f, 1f), new());
        var canvas = Kit.Canvas("Tutorial", CanvasOrder);
        canvas.SceneObject.AddComponent<CanvasGroup>();
        var hint = TutorialHint.Add(canvas);
        return canvas.SceneObject.AddComponent<TutorialPanel>(p => (p.hint, p.skipTutorialButton) = (hint, skip));
    }
}
