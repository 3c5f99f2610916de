namespace ZarnKit;

/// <summary>Colored icons of the three currencies. Don't tint them.</summary>
public static class MoneyIcons
{
    public static readonly Sprite Gold = new Painting("Gold")
        .Add(p => p.Disc(12, 12.6f, 11), "#8A4B00")
        .Add(p => p.Disc(12, 11.6f, 11), "#FFE08A", "#F09A12")
        .Add(p => p.Disc(12, 11.6f, 8.6f), "#E08A0C", "#FFC23A")
        .Add((VectorPicture)Icons.Star.Texture, "#FFF3C4", "#FFD25A", 0.58f)
        .ToSprite();
    public static readonly Sprite Cash = new Painting("Cash")
        .Add(p => p.Box(3, 4, 20, 12.4f, 1.6f), "#14683A")
        .Add(p => p.Box(1, 7, 21, 13, 1.8f), "#0F5A30")
        .Add(p => p.Box(1, 6.4f, 21, 12.6f, 1.8f), "#7BF29C", "#2FB866")
        .Add(p => p.Box(2.6f, 8, 17.8f, 9.4f, 1).BoxHole(3.4f, 8.8f, 16.2f, 7.8f, 0.6f), "#167A44")
        .Add(p => p.Disc(11.5f, 12.7f, 3), "#167A44")
        .Add(p => p.Disc(11.5f, 12.7f, 1.4f), "#B9FFCB")
        .ToSprite();
    public static readonly Sprite Gems = new Painting("Gems")
        .Add(p => p.Polygon(6, 3, 18, 3, 23, 9, 12, 22, 1, 9), "#2A8CFF", "#1450C8")
        .Add(p => p.Polygon(6, 3, 8, 9, 1, 9), "#8FD8FF")
        .Add(p => p.Polygon(6, 3, 18, 3, 16, 9, 8, 9), "#C9EEFF", "#7CCBFF")
        .Add(p => p.Polygon(8, 9, 16, 9, 12, 22), "#5FB8FF", "#2E7DF0")
        .Add(p => p.Polygon(16, 9, 23, 9, 12, 22), "#1E66DC", "#123FA8")
        .ToSprite();
}
