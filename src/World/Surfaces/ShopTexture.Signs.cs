namespace ZarnWorld;

/// <remarks>Pictures on the signs over the doors, 24 units square.</remarks>
static partial class ShopTexture
{
    static void DressSign(VectorPicture p) =>
        p.Polygon(8f, 4f, 10.5f, 4f, 12f, 6f, 13.5f, 4f, 16f, 4f, 14.4f, 11f, 18f, 20f, 6f, 20f, 9.6f, 11f);

    static void BicycleSign(VectorPicture p) =>
        p.Ring(7f, 15f, 4f, 1.2f)
            .Ring(17f, 15f, 4f, 1.2f)
            .Line(1.3f, 7f, 15f, 10f, 8.6f, 15.4f, 8.6f, 12f, 15f, 7f, 15f)
            .Line(1.3f, 17f, 15f, 15f, 6.4f, 17.4f, 6f)
            .Line(1.3f, 8.6f, 7f, 11.4f, 7f);

    static void BookSign(VectorPicture p) =>
        p.Polygon(4f, 6f, 11.4f, 8f, 11.4f, 19f, 4f, 17f).Polygon(20f, 6f, 12.6f, 8f, 12.6f, 19f, 20f, 17f);

    static void LampSign(VectorPicture p) =>
        p.Polygon(9f, 5f, 15f, 5f, 18.5f, 12.5f, 5.5f, 12.5f).Box(11.3f, 12f, 1.4f, 6f).Box(8f, 17.6f, 8f, 1.8f);

    static void CupSign(VectorPicture p) =>
        p.Box(5f, 10f, 11f, 8f, 2.6f)
            .Ring(17f, 13f, 3f, 1.3f)
            .Box(4f, 18.8f, 13f, 1.2f)
            .Line(1f, 8f, 8.4f, 9f, 6.6f, 8f, 4.8f)
            .Line(1f, 12f, 8.4f, 13f, 6.6f, 12f, 4.8f);

    static void LoafSign(VectorPicture p) =>
        p.Box(3f, 8f, 18f, 9.6f, 4.6f)
            .PolygonHole(7f, 9.6f, 8.4f, 9.6f, 9.6f, 13.6f, 8.2f, 13.6f)
            .PolygonHole(11f, 9.6f, 12.4f, 9.6f, 13.6f, 13.6f, 12.2f, 13.6f)
            .PolygonHole(15f, 9.6f, 16.4f, 9.6f, 17.6f, 13.6f, 16.2f, 13.6f);

    static void TulipSign(VectorPicture p) =>
        p.Polygon(7.6f, 4.6f, 10f, 7.6f, 12f, 4f, 14f, 7.6f, 16.4f, 4.6f, 16.4f, 10f, 12f, 13f, 7.6f, 10f)
            .Box(11.3f, 12f, 1.4f, 8f)
            .Polygon(12f, 19f, 17.5f, 13f, 16f, 18f)
            .Polygon(12f, 19f, 6.5f, 13f, 8f, 18f);

    static void CoinSign(VectorPicture p) =>
        p.Polygon(12f, 4f, 20f, 8.4f, 4f, 8.4f)
            .Box(5.4f, 9.6f, 2.2f, 7f)
            .Box(10.9f, 9.6f, 2.2f, 7f)
            .Box(16.4f, 9.6f, 2.2f, 7f)
            .Box(4f, 17.8f, 16f, 2f);

    static void ScissorsSign(VectorPicture p) =>
        p.Ring(8f, 17f, 3f, 1.3f).Ring(16f, 17f, 3f, 1.3f).Line(1.7f, 9.4f, 14.4f, 15.6f, 4.6f).Line(1.7f, 14.6f, 14.4f, 8.4f, 4.6f);

    static void CrossSign(VectorPicture p) => p.Box(9.4f, 4f, 5.2f, 16f).Box(4f, 9.4f, 16f, 5.2f);

    static void BearSign(VectorPicture p) =>
        p.Disc(12f, 13f, 6.4f)
            .Disc(6.8f, 7.4f, 2.8f)
            .Disc(17.2f, 7.4f, 2.8f)
            .DiscHole(9.6f, 11.6f, 1f)
            .DiscHole(14.4f, 11.6f, 1f)
            .DiscHole(12f, 15f, 1.5f);

    static void NoteSign(VectorPicture p) =>
        p.Disc(8f, 17f, 2.7f)
            .Disc(16.6f, 15.4f, 2.7f)
            .Box(9.4f, 6f, 1.4f, 11f)
            .Box(18f, 4.4f, 1.4f, 11f)
            .Polygon(9.4f, 6f, 19.4f, 4f, 19.4f, 7f, 9.4f, 9f);
}
