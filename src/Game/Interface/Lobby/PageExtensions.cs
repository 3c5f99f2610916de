namespace ZarnStudios;

/// <summary>What all pages of the lobby do when they open.</summary>
static class PageExtensions
{
    /// <summary>Slides in; the keyboard's and the gamepad's mark begins at its main button.</summary>
    public static void ComeIn(this Component page)
    {
        foreach (var part in page.GetComponentsInChildren<SlidingIn>())
            part.Play();
        Game.Current.Interface.Focused = page.GetComponentsInChildren<Button>().FirstOrDefault(static button => button.IsMain);
    }
}
