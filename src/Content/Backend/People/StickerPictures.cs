using Nimbo;

namespace ZarnContent;

/// <summary>Pictures of the chat stickers, by ID. Only the faces are round, so that the objects stand out.</summary>
static class StickerPictures
{
    const string Ink = "#231B2E";
    const string White = "#FFFFFF";

    public static StickersIcons Make() =>
        new()
        {
            AllSprites =
            [
                .. SocialRules.Stickers.Select(id => new IconData { ID = id, Sprite = Draw(new Painting("Sticker " + id), id).ToSprite() }),
            ],
        };

    static Painting Draw(Painting picture, string id) =>
        id switch
        {
            "flag" => Flag(picture),
            "burnt" => Burnt(picture),
            "snail" => Snail(picture),
            "spanner" => Spanner(picture),
            "dent" => Dent(picture),
            "thumb" => Thumb(picture),
            "trophy" => Trophy(picture),
            "laugh" => Laugh(picture),
            "cry" => Cry(picture),
            "angry" => Angry(picture),
            "cool" => Cool(picture),
            "sleepy" => Sleepy(picture),
            "heart" => Heart(picture),
            "rocket" => Rocket(picture),
            "cone" => Cone(picture),
            "coffee" => Coffee(picture),
            _ => throw new ArgumentException($"There is no picture of the sticker \"{id}\"."),
        };

    // ---- Objects ----

    static Painting Flag(Painting picture)
    {
        picture
            .Add(p => p.Line(2.6f, 4.4f, 3, 4.4f, 21.6f), "#C9D2E0", "#7A879C")
            .Add(
                p => p.Polygon(5, 3, 12, 4.4f, 17.4f, 2.6f, 22.6f, 3.8f, 22.6f, 15.6f, 17.4f, 14.4f, 12, 16.2f, 5, 14.8f),
                White,
                "#DDE3EE"
            );
        // The checkers wave with the cloth.
        ReadOnlySpan<float> top = [3f, 4.4f, 2.6f, 3.8f];
        ReadOnlySpan<float> left = [5f, 9.4f, 13.8f, 18.2f, 22.6f];
        for (var row = 0; row < 3; row++)
        for (var column = 0; column < 4; column++)
        {
            if ((row + column) % 2 != 0)
                continue;
            var (from, to) = (Wave(left[column], top) + row * 3.95f, Wave(left[column + 1], top) + row * 3.95f);
            var (a, b) = (left[column], left[column + 1]);
            picture.Add(p => p.Polygon(a, from, b, to, b, to + 3.95f, a, from + 3.95f), Ink);
        }
        return picture;

        static float Wave(float x, ReadOnlySpan<float> heights)
        {
            ReadOnlySpan<float> at = [5f, 12f, 17.4f, 22.6f];
            var i = x switch
            {
                < 12f => 0,
                < 17.4f => 1,
                _ => 2,
            };
            return heights[i] + (heights[i + 1] - heights[i]) * (x - at[i]) / (at[i + 1] - at[i]);
        }
    }

    static Painting Burnt(Painting picture) =>
        picture
            .Add(
                p =>
                    p.Polygon(
                        3,
                        14,
                        2.6f,
                        8,
                        5.6f,
                        10,
                        6.4f,
                        3.4f,
                        10,
                        7.4f,
                        12.6f,
                        0.8f,
                        15,
                        7,
                        18,
                        3.6f,
                        18.6f,
                        9.6f,
                        21.6f,
                        7.6f,
                        21,
                        14
                    ),
                "#FFD23D",
                "#FF5A1A"
            )
            .Add(p => p.Disc(12, 14.6f, 8.8f), "#3B3A44", "#17161C")
            .Add(p => p.Ring(12, 14.6f, 7.6f, 0.8f), "#55535F")
            .Add(p => p.Disc(12, 14.6f, 5.6f), "#E6EBF3", "#A9B4C6")
            .Add(
                p =>
                    p.Line(1, 8.6f, 12, 10.8f, 14.2f)
                        .Line(1, 10.8f, 12, 8.6f, 14.2f)
                        .Line(1, 13.2f, 12, 15.4f, 14.2f)
                        .Line(1, 15.4f, 12, 13.2f, 14.2f)
                        .Line(1, 9.2f, 17.6f, 10.6f, 16.6f, 12, 17.6f, 13.4f, 16.6f, 14.8f, 17.6f),
                Ink
            );

    /// <summary>A snail with a rear wing.</summary>
    static Painting Snail(Painting picture) =>
        picture
            .Add(p => p.Line(1.2f, 17.6f, 8, 18.4f, 3.2f), "#8A94A6")
            .Add(p => p.Polygon(15.6f, 1.6f, 23, 3, 22.6f, 5, 15.4f, 3.8f), "#FF6B1A", "#D8324A")
            .Add(p => p.Line(1.1f, 4.6f, 11, 3, 6.4f).Line(1.1f, 6.2f, 11, 7.6f, 6.2f), "#8FCB4E")
            .Add(p => p.Line(4.6f, 5.2f, 12, 6, 18.8f, 20, 18.8f).Polygon(18, 16.6f, 23.4f, 21, 18, 21), "#B9E86A", "#6FAE38")
            .Add(p => p.Disc(2.9f, 6, 1.7f).Disc(7.7f, 5.8f, 1.7f), White)
            .Add(p => p.Disc(2.5f, 6.2f, 0.8f).Disc(7.3f, 6, 0.8f), Ink)
            .Add(p => p.ArcLine(0.9f, 5.2f, 12.6f, 1.7f, 100, 230), Ink)
            .Add(p => p.Disc(14.6f, 12.4f, 6.8f), "#FF8A3C", "#D94A16")
            .Add(p => p.ArcLine(1.5f, 14.6f, 12.4f, 4.4f, 0, 290).ArcLine(1.5f, 14.6f, 12.4f, 1.6f, 60, 360), "#7A2408");

    /// <summary>A bent wrench with a band-aid.</summary>
    static Painting Spanner(Painting picture) =>
        picture
            .Add(p => p.Line(4.2f, 4.6f, 19.4f, 10.4f, 15.8f, 11.4f, 10.6f, 16.4f, 7.6f), "#DDE5F0", "#8593A8")
            .Add(
                p => p.Polygon(13.4f, 7.8f, 14.2f, 2.2f, 18.4f, 1, 17.4f, 5.6f, 20, 7.4f, 23, 4.2f, 22.8f, 9.4f, 18.6f, 12, 14.6f, 11.4f),
                "#E9EFF8",
                "#9FADC2"
            )
            .Add(p => p.Polygon(7, 12.8f, 11.4f, 10.8f, 14.6f, 16.4f, 10.2f, 18.8f), "#F7C9A0", "#E3A170")
            .Add(p => p.Polygon(9, 13.6f, 11.4f, 12.4f, 12.8f, 15.2f, 10.6f, 16.4f), "#FCE3CB")
            .Add(
                p =>
                    p.Line(1.2f, 15.6f, 15.4f, 18.4f, 16.4f)
                        .Line(1.2f, 14.6f, 18.6f, 16.2f, 21)
                        .Line(1.2f, 5.2f, 10.6f, 3, 8.8f)
                        .Line(1.2f, 8, 8.6f, 7.4f, 5.6f),
                "#FFC53D"
            );

    static Painting Dent(Painting picture) =>
        picture
            .Add(p => p.Polygon(5.4f, 9.4f, 7.8f, 3.6f, 16.2f, 3.6f, 18.6f, 9.4f), "#BFE6FF", "#5E8FB5")
            .Add(p => p.Box(3.2f, 18, 4, 4.4f, 1).Box(16.8f, 18, 4, 4.4f, 1), Ink)
            .Add(
                p => p.Polygon(1.6f, 11, 5, 8.6f, 19, 8.6f, 22.4f, 11, 22.4f, 19.6f, 17, 19.6f, 15.4f, 16.4f, 12.4f, 19.6f, 1.6f, 19.6f),
                "#FF5D5D",
                "#B81F36"
            )
            .Add(p => p.Disc(6.2f, 12.8f, 2.6f).Disc(17.8f, 12.8f, 2.6f), White, "#FFE9A8")
            .Add(p => p.Disc(6.8f, 13.4f, 1.1f), Ink)
            .Add(p => p.Line(1, 16.6f, 11.6f, 19, 14).Line(1, 19, 11.6f, 16.6f, 14), Ink)
            .Add(p => p.ArcLine(1.1f, 11.6f, 18.4f, 2.4f, -65, 55), Ink)
            .Add(p => p.Line(2.6f, 9, 7.2f, 14, 5.4f), "#F7C9A0")
            .Add(p => p.Line(1.6f, 11, 6.5f, 12, 6.1f), "#FCE3CB")
            .Add(p => p.Polygon(4, 17, 5.6f, 20.4f, 2.4f, 20.4f).Disc(4, 20.6f, 1.6f), "#6CC9FF");

    static Painting Thumb(Painting picture) =>
        picture
            .Add(p => p.Box(1.4f, 11.4f, 5.2f, 10.6f, 1.4f), "#2B3549", "#151B27")
            .Add(
                p => p.Polygon(7, 11.8f, 10.4f, 8, 11.2f, 2.8f, 13, 1.4f, 15.4f, 2.6f, 15.8f, 6, 14.8f, 9.4f, 15, 21.6f, 7, 20.6f),
                "#FF9A4A",
                "#F0641A"
            )
            .Add(
                p =>
                    p.Box(11, 9.2f, 11.4f, 3.6f, 1.8f)
                        .Box(11, 12.6f, 11.8f, 3.4f, 1.7f)
                        .Box(11, 15.8f, 11, 3.2f, 1.6f)
                        .Box(11, 18.8f, 9.6f, 3, 1.5f),
                "#FF9A4A",
                "#F0641A"
            )
            .Add(
                p => p.Line(0.6f, 15.6f, 12.7f, 21.4f, 12.7f).Line(0.6f, 15.6f, 15.9f, 21, 15.9f).Line(0.6f, 15.6f, 18.9f, 19.8f, 18.9f),
                "#A83A08"
            )
            .Add(p => p.Disc(4, 18.8f, 0.9f), "#FFC53D");

    static Painting Trophy(Painting picture) =>
        picture
            .Add(p => p.Ring(5.2f, 7.6f, 3.8f, 1.5f).Ring(18.8f, 7.6f, 3.8f, 1.5f), "#E79A16")
            .Add(p => p.Box(10.6f, 13, 2.8f, 5.6f), "#C27A08")
            .Add(p => p.Box(6.4f, 18, 11.2f, 4, 1), "#4A3A5E", Ink)
            .Add(p => p.Polygon(5.4f, 1.8f, 18.6f, 1.8f, 17.8f, 10, 14.6f, 14.6f, 9.4f, 14.6f, 6.2f, 10), "#FFE88F", "#F2A21C")
            .Add(p => p.Disc(9.8f, 6.4f, 1).Disc(14.2f, 6.4f, 1).ArcLine(1.1f, 12, 7.8f, 2.6f, 100, 260), "#7A4300")
            .Add(p => p.Box(9.6f, 19.2f, 4.8f, 1.6f, 0.5f), "#FFC53D")
            .Add(p => p.Line(1.2f, 1.6f, 2, 2.8f, 3.4f).Line(1.2f, 22.2f, 2, 21.2f, 3.6f).Line(1.2f, 2, 14, 3.4f, 13), "#5CC8FF")
            .Add(p => p.Line(1.2f, 22, 14.2f, 20.8f, 13).Line(1.2f, 3.4f, 17.4f, 4.6f, 16.2f), "#FF9BD2");

    /// <summary>A heart on two wheels.</summary>
    static Painting Heart(Painting picture) =>
        picture
            .Add(p => p.Line(1.3f, 0.9f, 9, 3.6f, 9).Line(1.3f, 1.4f, 13, 4.8f, 13), "#97A3B8")
            .Add(
                p => p.Disc(9.2f, 7.6f, 5.4f).Disc(17.2f, 7.6f, 5.4f).Polygon(4.6f, 10.4f, 13.2f, 6, 21.8f, 10.4f, 13.2f, 21),
                "#FF7A9A",
                "#D8214A"
            )
            .Add(p => p.Line(1.5f, 6.4f, 7.4f, 7.8f, 5.2f), "#FFD0DC")
            .Add(p => p.Disc(11.2f, 10, 1.1f).Disc(16.2f, 10, 1.1f).ArcLine(1.1f, 13.7f, 11.2f, 2.4f, 100, 260), "#5E0A20")
            .Add(p => p.Disc(8, 19.2f, 3.2f).Disc(18.4f, 19.2f, 3.2f), Ink)
            .Add(p => p.Disc(8, 19.2f, 1.4f).Disc(18.4f, 19.2f, 1.4f), "#C9D2E0");

    static Painting Rocket(Painting picture) =>
        picture
            .Add(p => p.Polygon(8.2f, 12, 11.8f, 15.8f, 7.4f, 18, 1.2f, 22.8f, 5.8f, 16.4f), "#FFD23D", "#FF5A1A")
            .Add(
                p => p.Polygon(10.2f, 8.4f, 5, 9, 2.6f, 14.4f, 8.6f, 13.4f).Polygon(15.6f, 13.8f, 15, 19, 9.6f, 21.4f, 10.6f, 15.4f),
                "#FF6B1A",
                "#C43A0C"
            )
            .Add(p => p.Polygon(22.4f, 1.6f, 15.4f, 2.8f, 9.4f, 8.2f, 7.2f, 13, 11, 16.8f, 15.8f, 14.6f, 21.2f, 8.6f), White, "#B7C3D6")
            .Add(p => p.Polygon(22.4f, 1.6f, 17.2f, 2.5f, 21.5f, 6.8f), "#FF6B1A")
            .Add(p => p.Disc(15.2f, 8.8f, 3), "#2B3549")
            .Add(p => p.Disc(15.2f, 8.8f, 2.1f), "#8FE0FF", "#3C8FD8")
            .Add(p => p.Disc(14.6f, 8.6f, 0.5f).Disc(16.2f, 8.6f, 0.5f), Ink);

    /// <summary>A sad traffic cone that a car has hit.</summary>
    static Painting Cone(Painting picture) =>
        picture
            .Add(p => p.Box(1.6f, 18.6f, 20.8f, 3.6f, 1.6f), "#E8480C", "#B5330A")
            .Add(p => p.Polygon(10.4f, 1.6f, 14.4f, 1.8f, 19.4f, 19, 4.6f, 19), "#FF8A3C", "#F0561A")
            .Add(p => p.Polygon(9, 6, 15.6f, 6, 16.6f, 9.4f, 7.9f, 9.4f), White, "#DDE3EE")
            .Add(p => p.Polygon(6.1f, 14.8f, 18.2f, 14.8f, 19.1f, 17.8f, 5.1f, 17.8f), White, "#DDE3EE")
            .Add(p => p.Disc(10.2f, 11.4f, 1.5f).Disc(14.4f, 11.4f, 1.5f), White)
            .Add(p => p.Disc(10.6f, 11, 0.75f).Disc(14.8f, 11, 0.75f), Ink)
            .Add(p => p.ArcLine(0.9f, 12.3f, 15.4f, 1.7f, -70, 70), Ink)
            .Add(p => p.Line(1.6f, 18.8f, 4, 21.4f, 2.6f).Line(1.6f, 19.8f, 7, 22.4f, 7), "#FFC53D");

    static Painting Coffee(Painting picture) =>
        picture
            .Add(
                p => p.Line(1.5f, 7.4f, 6, 6.4f, 4.2f, 7.8f, 2.6f, 7, 1.2f).Line(1.5f, 12, 6, 11, 4.2f, 12.4f, 2.6f, 11.6f, 1.2f),
                "#C9D2E0"
            )
            .Add(p => p.Ring(17.8f, 13.6f, 4.6f, 2), "#D9E0EC")
            .Add(p => p.Polygon(2.4f, 7.6f, 17.6f, 7.6f, 16.4f, 21, 14.6f, 22.6f, 5.4f, 22.6f, 3.6f, 21), White, "#C3CDDC")
            .Add(p => p.Box(3, 7.8f, 14, 2.4f, 1.2f), "#7A4A22")
            // A fuel gauge that reads full.
            .Add(p => p.ArcLine(1.4f, 10, 18.6f, 4.6f, -80, 80), "#2B3549")
            .Add(p => p.ArcLine(1.4f, 10, 18.6f, 4.6f, 45, 80), "#3DDC97")
            .Add(p => p.Line(1.1f, 10, 18.6f, 12.8f, 16.4f).Disc(10, 18.6f, 1.3f), "#D8324A");

    // ---- Faces ----

    static Painting Face(Painting picture, string upper = "#FFE36B", string lower = "#FFAE1F") =>
        picture.Add(p => p.Disc(12, 12.2f, 11), "#00000030").Add(p => p.Disc(12, 12, 10.6f), upper, lower);

    static Painting Laugh(Painting picture) =>
        Face(picture)
            .Add(p => p.ArcLine(1.6f, 7.6f, 10, 2.4f, -75, 75).ArcLine(1.6f, 16.4f, 10, 2.4f, -75, 75), Ink)
            .Add(p => p.Polygon(5.6f, 12.6f, 18.4f, 12.6f, 17.4f, 16.6f, 14.6f, 19.4f, 9.4f, 19.4f, 6.6f, 16.6f), "#7A1526")
            .Add(p => p.Polygon(6.2f, 12.6f, 17.8f, 12.6f, 17.4f, 14.6f, 6.6f, 14.6f), White)
            .Add(p => p.Disc(12, 18, 2.2f), "#FF7A8A")
            .Add(
                p =>
                    p.Polygon(3.4f, 9.6f, 5.4f, 13.4f, 1, 14)
                        .Disc(2.9f, 14.2f, 2.2f)
                        .Polygon(20.6f, 9.6f, 23, 14, 18.6f, 13.4f)
                        .Disc(21.1f, 14.2f, 2.2f),
                "#8FDcFF",
                "#3FA8F0"
            );

    static Painting Cry(Painting picture) =>
        Face(picture)
            .Add(p => p.Line(1.3f, 5, 8, 8.6f, 6.4f).Line(1.3f, 19, 8, 15.4f, 6.4f), Ink)
            .Add(p => p.Disc(8, 10.6f, 1.9f).Disc(16, 10.6f, 1.9f), Ink)
            .Add(p => p.Disc(8.6f, 10, 0.7f).Disc(16.6f, 10, 0.7f), White)
            .Add(p => p.ArcLine(1.7f, 12, 19, 3.4f, -65, 65), Ink)
            .Add(p => p.Box(5.8f, 12.6f, 3.6f, 9.4f, 1.8f).Box(14.6f, 12.6f, 3.6f, 9.4f, 1.8f), "#8FDCFF", "#3FA8F0");

    static Painting Angry(Painting picture) =>
        Face(picture, "#FF8A5C", "#D8324A")
            .Add(p => p.Line(2, 4.8f, 7, 10, 9.8f).Line(2, 19.2f, 7, 14, 9.8f), Ink)
            .Add(p => p.Disc(8, 11.6f, 1.7f).Disc(16, 11.6f, 1.7f), Ink)
            .Add(p => p.Box(6.6f, 15.4f, 10.8f, 4, 1.4f), Ink)
            .Add(
                p => p.Box(7.6f, 16.2f, 2, 2.4f).Box(10, 16.2f, 1.8f, 2.4f).Box(12.2f, 16.2f, 1.8f, 2.4f).Box(14.4f, 16.2f, 2, 2.4f),
                White
            )
            .Add(p => p.Disc(2.2f, 4, 1.9f).Disc(4.4f, 2.4f, 1.5f).Disc(21.8f, 4, 1.9f).Disc(19.6f, 2.4f, 1.5f), "#E6EBF3");

    static Painting Cool(Painting picture) =>
        Face(picture)
            .Add(
                p =>
                    p.Box(1.6f, 7.4f, 20.8f, 1.8f, 0.8f)
                        .Polygon(2.8f, 7.6f, 11.2f, 7.6f, 10.4f, 12, 8.6f, 13.4f, 5.2f, 13.4f, 3.6f, 12)
                        .Polygon(12.8f, 7.6f, 21.2f, 7.6f, 20.4f, 12, 18.8f, 13.4f, 15.4f, 13.4f, 13.6f, 12),
                Ink
            )
            .Add(
                p => p.Polygon(5, 8.8f, 7.4f, 8.8f, 5.8f, 12, 4.6f, 11.4f).Polygon(15, 8.8f, 17.4f, 8.8f, 15.8f, 12, 14.6f, 11.4f),
                "#5CC8FF"
            )
            .Add(p => p.ArcLine(1.7f, 13, 13.6f, 4.4f, 105, 215), Ink);

    static Painting Sleepy(Painting picture) =>
        Face(picture, "#BFD4FF", "#7A97E0")
            .Add(p => p.ArcLine(1.5f, 7.6f, 10.4f, 2.3f, 105, 255).ArcLine(1.5f, 15.2f, 10.4f, 2.3f, 105, 255), Ink)
            .Add(p => p.Disc(11.4f, 17, 2.1f), "#2B2350")
            .Add(p => p.Disc(15.6f, 15.6f, 2.8f), "#FFFFFFA0")
            .Add(p => p.Disc(14.8f, 14.8f, 0.8f), White)
            .Add(p => p.Line(1.5f, 17.4f, 1.6f, 22, 1.6f, 17.6f, 7.2f, 22.4f, 7.2f), White);
}
