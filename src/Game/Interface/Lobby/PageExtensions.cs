namespace ZarnStudios;

static class PageExtensions
{
    /// <summary>Slides the page in, and focuses the widget to start at, for the keyboard and the gamepad.</summary>
    public static void SlideIn(this Component page)
    {
        foreach (var part in page.GetComponentsInChildren<SlidingIn>())
            part.Play();
        Game.Current.Interface.FocusPage(page);
    }
}
