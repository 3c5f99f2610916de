namespace ZarnStudios;

static class PageExtensions
{
    /// <summary>Slides the page in, and focuses its last main button for the keyboard and the gamepad, as the Enter key does.</summary>
    public static void SlideIn(this Component page)
    {
        foreach (var part in page.GetComponentsInChildren<SlidingIn>())
            part.Play();
        Game.Current.Interface.Focused = page.GetComponentsInChildren<Button>().LastOrDefault(static button => button.IsMain);
    }
}
