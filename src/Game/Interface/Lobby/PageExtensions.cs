namespace ZarnStudios;

static class PageExtensions
{
    /// <summary>Slides the page in, and focuses its main button for the keyboard and the gamepad.</summary>
    public static void SlideIn(this Component page)
    {
        foreach (var part in page.GetComponentsInChildren<SlidingIn>())
            part.Play();
        Game.Current.Interface.Focused = page.GetComponentsInChildren<Button>().FirstOrDefault(static button => button.IsMain);
    }
}
