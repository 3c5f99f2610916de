namespace ZarnWorld;

/// <summary>Texture of the gauges. The scale runs clockwise from the lower left to the lower right.</summary>
static class Dial
{
    static PictureTexture? face;

    public static PictureTexture Face => face && face is not null ? face : face = Paint();

    static PictureTexture Paint()
    {
        const int Marks = 8;
        var picture = new VectorPicture("Dial", 24, 24).Ring(12, 12, 11.7f, 0.5f);
        for (var i = 0; i <= Marks; i++)
        {
            var (sin, cos) = MathF.SinCos(CarInterior.NeedleAtRest * (2f * i / Marks - 1f) * MathF.PI / 180f);
            var inner = i % 2 == 0 ? 8f : 9f;
            picture.Line(i % 2 == 0 ? 0.8f : 0.45f, 12 + sin * inner, 12 - cos * inner, 12 + sin * 10.6f, 12 - cos * 10.6f);
        }
        return picture.ToPicture(128, 128, new(0.92f, 0.92f, 0.88f), new(0.05f, 0.05f, 0.06f));
    }
}
