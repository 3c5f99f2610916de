namespace Nimbo.UI;

/// <summary>
/// Draws the layers of a clan badge. A metal rim and an outline around the emblem keep every combination of pictures and colors readable.
/// </summary>
public sealed class BadgeLayers : Component
{
    /// <summary>Width of the metal rim. The shield itself is <see cref="PictureWidth"/> units wide.</summary>
    const int RimWidth = 1;

    /// <summary>Width of the emblem's outline. The emblem itself is <see cref="PictureWidth"/> units wide.</summary>
    const int EmblemEdgeWidth = 2;

    /// <summary>Width of each picture, in the units of the rim and the outline.</summary>
    const int PictureWidth = 24;

    /// <summary>How much darker a layer becomes toward its lower edge.</summary>
    const float Shade = 0.3f;

    const float EmblemShare = 0.52f;
    static readonly Color RimColor = Color.Parse("#F4F7FC");
    static readonly Color RimLowerColor = Color.Parse("#8A94A8");

    [Authored]
    public Image Rim = null!;

    [Authored]
    public Image Background = null!;

    [Authored]
    public Image Foreground = null!;

    [Authored]
    public Image EmblemEdge = null!;

    [Authored]
    public Image Emblem = null!;

    [Runtime]
    Sprite? shield;

    [Runtime]
    Sprite? pattern;

    static ClanIcons Icons => NimboScriptable.Get<ClanIcons>();

    public Image this[AvatarComplexPart part] =>
        part switch
        {
            AvatarComplexPart.BACKGROUND => Background,
            AvatarComplexPart.FOREGROUND => Foreground,
            _ => Emblem,
        };

    public void Draw(AvatarComplexPart part, Sprite? picture)
    {
        switch (part)
        {
            case AvatarComplexPart.BACKGROUND:
                shield = picture;
                SetSprite(Rim, Icons.Enlarge(shield, RimWidth));
                SetSprite(Background, shield);
                break;
            case AvatarComplexPart.FOREGROUND:
                pattern = picture;
                break;
            default:
                SetSprite(EmblemEdge, Icons.Enlarge(picture, EmblemEdgeWidth));
                SetSprite(Emblem, picture);
                break;
        }
        SetSprite(Foreground, Icons.ClipToShield(pattern, shield));
    }

    public void SetColor(AvatarComplexPart part, Color color)
    {
        var layer = this[part];
        (layer.Color, layer.LowerColor) = (color, Color.Lerp(color, Color.Black with { A = color.A }, Shade));
        if (part != AvatarComplexPart.EMBLEM)
            return;
        var brightness = 0.3f * color.R + 0.59f * color.G + 0.11f * color.B;
        EmblemEdge.Color = brightness > 0.4f ? Palette.Back : RimColor;
    }

    /// <summary>Sets a layer's picture. A layer without one is disabled, because it would be drawn as a plain rectangle.</summary>
    static void SetSprite(Image layer, Sprite? picture) => (layer.Sprite, layer.Enabled) = (picture, picture is not null);

    /// <summary>Adds a badge that fills its parent.</summary>
    public static BadgeLayers Add(Component parent)
    {
        var area = Kit.Area(parent, "Badge").Filling();
        var layers = area.SceneObject.AddComponent<BadgeLayers>();
        layers.Rim = Layer("Rim", WithEdge(RimWidth));
        layers.Rim.Color = RimColor;
        layers.Rim.LowerColor = RimLowerColor;
        (layers.Background, layers.Foreground) = (Layer("Shield"), Layer("Pattern"));
        (layers.EmblemEdge, layers.Emblem) = (Layer("Edge", EmblemShare * WithEdge(EmblemEdgeWidth)), Layer("Emblem", EmblemShare));
        return layers;

        static float WithEdge(int width) => 1f + 2f * width / PictureWidth;

        Image Layer(string name, float share = 1f)
        {
            var image = Kit.Fill(area, name, Color.White);
            image.KeepsAspect = true;
            image.CatchesPointer = false;
            image.Enabled = false;
            var (rect, inset) = (image.RectOf(), (1f - share) / 2f);
            rect.AnchorMin = new(inset);
            rect.AnchorMax = new(1f - inset);
            rect.SizeDelta = default;
            return image;
        }
    }
}
