namespace ZarnStudios;

/// <summary>What all pages of the lobby do when they open.</summary>
static class PageExtensions
{
    /// <summary>Slides in, and puts the keyboard's and the gamepad's mark on its main button.</summary>
    public static void ComeIn(this Component page)
    {
        foreach (var part in page.GetComponentsInChildren<SlidingIn>()) part.Play();
        foreach (var button in page.GetComponentsInChildren<Button>())
            if (button.IsMain) { Game.Current.Interface.Focused = button; return; }
    }
}
