using System.Collections;

namespace ZarnStudios;

/// <summary>
/// Covers the screen while a scene loads, with a picture of the game, a spinning wheel, and growing dots. While the players of an online
/// race gather, a button leads back to the garage.
/// </summary>
public sealed class FadeLoadingPanel : Component
{
    const float SecondsPerDot = 0.5f;
    const int MaxDots = 3;
    const int WheelPictures = 12;
    static readonly string[] Dots = ["", ".", "..", "..."];
    static readonly Sprite[] Wheel = [.. Enumerable.Range(0, WheelPictures).Select(DrawWheel)];

    [Authored]
    public Image targetImage = null!;

    [Authored]
    public TextLabel dotsText = null!;

    [Authored]
    public Button HomeButton = null!;
    public Sprite[] sprites = [];

    /// <summary>Duration of each picture, in seconds.</summary>
    public float frameRate = 0.1f;

    [Runtime]
    float timer;

    [Runtime]
    int dotCount;

    protected override void OnEnabled()
    {
        StartRoutine(Turn());
        Hear(HomeButton.OnClick, () => EnvironmentManager.Instance.Alive()?.LoadGarage());
    }

    protected override void OnFrame()
    {
        ShowHomeButton();
        timer += Time.Delta;
        if (timer < SecondsPerDot)
            return;
        timer = 0f;
        dotCount = (dotCount + 1) % (MaxDots + 1);
        dotsText.Text = Dots[dotCount];
    }

    void ShowHomeButton()
    {
        var isGathering = NetworkOnlineRaceManager.Instance is { IsDestroyed: false, IsGathering: true };
        if (HomeButton.SceneObject.ActiveSelf != isGathering)
            HomeButton.SceneObject.SetActive(isGathering);
        // Also accept Start, which opens the phone on the starting grid.
        if (isGathering && Game.Current.Input.GamepadInHand?[GamepadControl.Start].WentDown == true)
            HomeButton.Click();
    }

    IEnumerator Turn()
    {
        for (var index = 0; sprites.Length > 0; index = (index + 1) % sprites.Length)
        {
            targetImage.Sprite = sprites[index];
            yield return Wait.Seconds(frameRate);
        }
    }

    /// <summary>Adds the panel over the whole canvas, hidden.</summary>
    public static Image Add(Component canvas)
    {
        var cover = Kit.Cover(canvas, "Loading cover");
        Kit.Photo(cover, "loading-1").Filling();
        var shade = Kit.Fill(cover, "Shade", Palette.BackLow with { A = 0.1f }).Filling();
        shade.LowerColor = Palette.BackLow with { A = 0.9f };
        var wheel = Kit.Icon(cover, Wheel[0], 84f).At(0f, 0f, Sizes.Edge, Sizes.Edge);
        var label = Kit.Text(cover, "LOADING", Sizes.Title, "Label", isBold: true, frame: "<i>{0}</i>")
            .At(0f, 0f, Sizes.Edge + 108f, Sizes.Edge + 8f);
        // Placed after the end of the word, whose length depends on the language.
        var dots = Kit.Text(label, Dots[MaxDots], Sizes.Title, "Dots", isBold: true);
        dots.At(1f, 0f, dots.RectOf().Size.X + 6f);
        var home = Kit.Button(cover, "Back to the garage", ButtonStyle.Quiet, Icons.Home)
            .AsBack()
            .At(1f, 0f, -Sizes.Edge, Sizes.Edge + 8f)
            .Hidden();
        KeyHint.Add(home, "Esc", "B").At(0.5f, 0f, 0f, -26f);
        cover.SceneObject.AddComponent<FadeLoadingPanel>(f =>
        {
            f.targetImage = wheel;
            f.dotsText = dots;
            f.HomeButton = home;
            f.sprites = Wheel;
        });
        return cover.Hidden();
    }

    /// <summary>Draws a rim with five spokes, turned a little further in each picture.</summary>
    static Sprite DrawWheel(int index)
    {
        var picture = new VectorPicture($"Wheel {index}").Ring(12, 12, 11.4f, 2.6f).Disc(12, 12, 2.6f);
        for (var spoke = 0; spoke < 5; spoke++)
        {
            var (sin, cos) = MathF.SinCos((spoke + (float)index / WheelPictures) * MathF.Tau / 5f);
            picture.Line(1.8f, 12f, 12f, 12f + sin * 9.4f, 12f - cos * 9.4f);
        }
        return new(picture) { Name = picture.Name };
    }
}
