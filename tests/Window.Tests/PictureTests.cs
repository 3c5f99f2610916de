namespace WindowTests;

public class PictureTests
{
    const int Tolerance = 3;

    /// <summary>Expected colors in the scene "picture-check", at pixels counted from the top left.</summary>
    static readonly (int X, int Y, string Color, string What)[] Expected =
    [
        (640, 360, "333333", "the camera's own background"),
        (1040, 144, "FF0000", "x points to the right, y upwards"),
        (208, 90, "FF0000", "the upper half of another camera's picture"),
        (208, 200, "00FF00", "its lower half"),
        (640, 144, "8080BF", "a white pane before a black one before blue"),
        (856, 144, "737373", "light added to the background"),
        (470, 144, "333333", "the hole in a cut-out"),
        (136, 576, "808080", "a fine pattern from afar"),
        (1100, 144, "FF8080", "half white of the interface over red"),
        (1200, 500, "999999", "and over the background"),
    ];

    [WindowFact]
    public async Task Squares_have_the_expected_colors()
    {
        var folder = await PlayedProgram.Run("picture-check", "wait 0.1\nshot picture.png");
        var picture = PictureTexture.Decode(await File.ReadAllBytesAsync(Path.Combine(folder, "picture.png")))!;

        Assert.Equal((1280, 720), (picture.Width, picture.Height));
        var wrong = Expected
            .Where(e => Distance(At(e.X, e.Y), Color.Parse(e.Color)) > Tolerance)
            .Select(e => $"{e.What}: {At(e.X, e.Y).ToHex()} instead of {e.Color}");
        Assert.True(!wrong.Any(), $"{string.Join("; ", wrong)}. The picture is in {folder}");
        Assert.True(At(370, 144).R > 0.6f, $"The solid half of the cut-out is missing. The picture is in {folder}");
        Assert.True(At(20, 360).G > 0.5f, $"The wall right in front of the camera must stay solid. The picture is in {folder}");
        Assert.True(
            At(635, 540).G < At(560, 540).G * 0.7f && At(560, 540).G > 0.6f,
            $"The plate must throw its shadow to the right. The picture is in {folder}"
        );
        Directory.Delete(folder, recursive: true);

        Color At(int x, int y)
        {
            var at = (y * picture.Width + x) * 4;
            return new(picture.Pixels[at] / 255f, picture.Pixels[at + 1] / 255f, picture.Pixels[at + 2] / 255f);
        }
    }

    /// <summary>
    /// The highest quality adds many post-processing steps, as on a real graphics card. They must not affect later pictures.
    /// </summary>
    [WindowFact]
    public async Task The_highest_quality_leaves_no_trace_in_later_pictures()
    {
        const string nextQuality = "key P tap\nwait 0.1";
        var folder = await PlayedProgram.Run(
            "place-old-town",
            $"""
            pictures shots
            wait 0.2
            key Digit4 tap
            wait 0.1
            shot before.png
            {nextQuality}
            shot rich.png
            {nextQuality}
            {nextQuality}
            {nextQuality}
            shot after.png
            """,
            "--assume-card"
        );
        var (before, rich, after) = (await Read("before.png"), await Read("rich.png"), await Read("after.png"));

        Assert.True(before.AsSpan().SequenceEqual(after), $"The two pictures in {folder} differ.");
        // Lamps are brighter, and the road reflects them.
        Assert.True(
            Bright(rich) > Bright(before) * 1.05f,
            $"{Bright(rich)} bright pixels after {Bright(before)}. The pictures are in {folder}"
        );
        Directory.Delete(folder, recursive: true);

        async Task<byte[]> Read(string file) => PictureTexture.Decode(await File.ReadAllBytesAsync(Path.Combine(folder, file)))!.Pixels;
        static int Bright(byte[] pixels) => pixels.Chunk(4).Count(static one => one[0] + one[1] + one[2] > 3 * 180);
    }

    /// <summary>Returns the largest difference of a color channel, in 255ths.</summary>
    static float Distance(Color a, Color b) =>
        255f * MathF.Max(MathF.Abs(a.R - b.R), MathF.Max(MathF.Abs(a.G - b.G), MathF.Abs(a.B - b.B)));
}
