using System.Collections;

namespace ZarnStudios;

/// <summary>The cover over a change of the surroundings: a picture of the game, a wheel that turns, and growing dots.</summary>
public sealed class FadeLoadingPanel : Component
{
    const float SecondsPerDot = 0.5f;
    const int MostDots = 3, WheelPictures = 12;
    static readonly string[] Dots = ["", ".", "..", "..."];
    static readonly Sprite[] Wheel = [.. Enumerable.Range(0, WheelPictures).Select(DrawWheel)];

    [Authored] public Image targetImage = null!;
    [Authored] public TextLabel dotsText = null!;
    public Sprite[] sprites = [];
    /// <summary>Seconds that each picture stays.</summary>
    public float frameRate = 0.1f;

    [Runtime] float timer;
    [Runtime] int dotCount;

    protected override void OnEnabled() => StartRoutine(Turn());

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer < SecondsPerDot) return;
        timer = 0f;
        dotCount = (dotCount + 1) % (MostDots + 1);
        dotsText.Text = Dots[dotCount];
    }

    IEnumerator Turn()
    {
        for (var index = 0; sprites.Length > 0; index = (index + 1) % sprites.Length)
        {
            targetImage.Sprite = sprites[index];
            yield return Wait.Seconds(frameRate);
        }
    }

    /// <summary>Over the whole canvas; starts hidden.</summary>
    public static Image Add(Component canvas)
    {
        var cover = Kit.Cover(canvas, "Loading cover");
        Kit.Photo(cover, "loading-1").Filling();
        var shade = Kit.Fill(cover, "Shade", Palette.BackLow with { A = 0.1f }).Filling();
        shade.LowerColor = Palette.BackLow with { A = 0.9f };
        var wheel = Kit.Icon(cover, Wheel[0], 84f).At(0f, 0f, Sizes.Edge, Sizes.Edge);
        var label = Kit.Text(cover, "LOADING", Sizes.Title, "Label", isBold: true, frame: "<i>{0}</i>")
            .At(0f, 0f, Sizes.Edge + 108f, Sizes.Edge + 8f);
        // Behind the word, however long it is in the player's language.
        var dots = Kit.Text(label, Dots[MostDots], Sizes.Title, "Dots", isBold: true);
        dots.At(1f, 0f, dots.RectOf().Size.X + 6f);
        cover.SceneObject.AddComponent<FadeLoadingPanel>(f => (f.targetImage, f.dotsText, f.sprites) = (wheel, dots, Wheel));
        return cover.Hidden();
    }

    /// <summary>A rim with five spokes, turned a little further from picture to picture.</summary>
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
