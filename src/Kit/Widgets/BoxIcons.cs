namespace ZarnKit;

/// <summary>Untinted pictures of the reward boxes in bronze, silver and gold.</summary>
/// <param name="Body">The box without its lid. Both pictures have the same size, so the lid fits when drawn on top.</param>
public sealed record BoxIcons(Sprite Whole, Sprite Body, Sprite Lid, Color Shine)
{
    const int Side = 384;

    static readonly BoxIcons Bronze = Make("Bronze box", "#F2B184", "#B5662F", "#5E2C10", "#FFB074");
    static readonly BoxIcons Silver = Make("Silver box", "#F3F7FC", "#9DACC2", "#4C5A70", "#BFE0FF");
    static readonly BoxIcons Gold = Make("Gold box", "#FFEFA8", "#EFA51E", "#8A4D06", "#FFD75A");

    /// <summary>Returns the icons for a box. The last word of its ID is the metal.</summary>
    public static BoxIcons Of(string id) =>
        id.Split('_')[^1] switch
        {
            "gold" => Gold,
            "silver" => Silver,
            _ => Bronze,
        };

    static BoxIcons Make(string name, string light, string middle, string dark, string shine)
    {
        return new(Draw(body: true, lid: true), Draw(body: true, lid: false), Draw(body: false, lid: true), Color.Parse(shine));

        Sprite Draw(bool body, bool lid)
        {
            var picture = new Painting(name, Side);
            if (body)
                picture
                    .Add(p => p.Polygon(2.6f, 10, 21.4f, 10, 20.6f, 21.6f, 3.4f, 21.6f), dark)
                    .Add(p => p.Polygon(3.2f, 10.4f, 20.8f, 10.4f, 20.1f, 21, 3.9f, 21), middle, dark)
                    // The dark inside, visible once the lid is off.
                    .Add(p => p.Box(3.2f, 9.6f, 17.6f, 1.5f, 0.5f), "#100A08")
                    .Add(
                        p => p.Polygon(5.6f, 11.2f, 8, 11.2f, 8.2f, 21, 6, 21).Polygon(16, 11.2f, 18.4f, 11.2f, 18, 21, 15.8f, 21),
                        light,
                        middle
                    )
                    .Add(p => p.Disc(6.9f, 12.8f, 0.45f).Disc(17.1f, 12.8f, 0.45f).Disc(7.1f, 19.6f, 0.45f).Disc(16.9f, 19.6f, 0.45f), dark)
                    .Add(p => p.Box(3.9f, 17.6f, 16.2f, 0.35f), "#00000040");
            if (lid)
                picture
                    .Add(p => p.Polygon(3.4f, 4.6f, 20.6f, 4.6f, 22.4f, 9, 22.4f, 11, 1.6f, 11, 1.6f, 9), dark)
                    .Add(p => p.Polygon(3.8f, 5, 20.2f, 5, 21.7f, 8.8f, 2.3f, 8.8f), light, middle)
                    .Add(p => p.Box(2, 9, 20, 1.7f, 0.4f), light, middle)
                    .Add(
                        p => p.Polygon(6.2f, 5, 8.3f, 5, 7.8f, 8.8f, 5.2f, 8.8f).Polygon(15.7f, 5, 17.8f, 5, 18.8f, 8.8f, 16.2f, 8.8f),
                        "#FFFFFF38"
                    )
                    .Add(p => p.Box(9.4f, 8, 5.2f, 5.6f, 1.2f), dark)
                    .Add(p => p.Box(9.9f, 8.5f, 4.2f, 4.6f, 0.9f), light, middle)
                    .Add(p => p.Disc(12, 10.4f, 0.8f).Polygon(11.6f, 10.6f, 12.4f, 10.6f, 12.8f, 12.2f, 11.2f, 12.2f), dark);
            return picture.ToSprite();
        }
    }
}
