namespace Nimbo.UI;

/// <summary>What all screens of the clan window have in common.</summary>
public abstract class BaseClanScreen : Component, IClanScreen
{
    /// <summary>What the window is called while it shows this.</summary>
    public string Title = "";

    [Runtime]
    public virtual Action? OnBack { get; set; }

    public virtual void Show() => SceneObject.SetActive(true);

    public virtual void Hide() => SceneObject.SetActive(false);

    public virtual void BackHandler() => OnBack?.Invoke();

    /// <summary>For answers that come later: the player may have gone on.</summary>
    protected Action<T> IfShown<T>(Action<T> draw) =>
        answer =>
        {
            if (IsActiveAndEnabled)
                draw(answer);
        };

    /// <summary>Below the window's title, with the usual margins; hidden until the window shows it.</summary>
    protected static T Add<T>(Component window, string title, Action<RectTransform, T> build)
        where T : BaseClanScreen, new()
    {
        var area = Kit.Area(window, typeof(T).Name).Filling(Sizes.Margin, 24f, Sizes.Margin, 4f);
        var screen = area.SceneObject.AddComponent<T>(s => s.Title = title);
        build(area, screen);
        return screen.Hidden();
    }
}
