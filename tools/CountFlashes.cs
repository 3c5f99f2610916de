#:package StbImageSharp

// Counts the flashes in a film, because more than three within a second can trigger seizures. The script command "film" saves one, and an
// interval of 0.034 misses nothing:
//
//     dotnet run tools/CountFlashes.cs FOLDER INTERVAL
//
// As in ITU-R BT.1702 and WCAG 2.3.1, a flash is a quarter of the picture that brightens and darkens again, or turns red and back.

using System.Globalization;
using StbImageSharp;

const int MaxFlashes = 3;

if (args is not [var folder, var interval] || !float.TryParse(interval, CultureInfo.InvariantCulture, out var seconds) || seconds <= 0f)
{
    Console.Error.WriteLine("Two arguments are needed: the film's folder, and its interval in seconds.");
    return 2;
}
var files = Directory.GetFiles(folder, "*.png").Order().ToArray();
var pictures = new Picture[files.Length];
Parallel.For(0, files.Length, i => pictures[i] = Picture.Read(files[i]));

// In relative luminance, changes between two bright pictures are harmless. Red has a scale of its own.
var light = FindChanges([.. pictures.Select(static picture => picture.Light)], minChange: 0.1f, maxDark: 0.8f);
var red = FindChanges([.. pictures.Select(static picture => picture.Red)], minChange: 20f, maxDark: float.PositiveInfinity);
return Report("Flashes", light) & Report("Red flashes", red) ? 0 : 1;

// Returns the numbers of the pictures in which a quarter of the picture has brightened, or darkened again.
List<int> FindChanges(float[][] values, float minChange, float maxDark)
{
    const float area = 0.25f;
    const float togetherSeconds = 0.15f;
    List<int> changes = [];
    var (isBright, last) = (false, -1);
    var parts = new (bool IsBright, float Extreme, int ChangedAt)[Picture.Parts];
    for (var number = 0; number < values.Length; number++)
    {
        var changed = 0;
        for (var i = 0; i < parts.Length; i++)
        {
            ref var part = ref parts[i];
            var value = values[number][i];
            var change = part.IsBright ? part.Extreme - value : value - part.Extreme;
            if (number == 0 || change < 0f)
                part.Extreme = value;
            else if (change >= minChange && MathF.Min(value, part.Extreme) < maxDark)
                part = (!part.IsBright, value, number);
            if (part.IsBright != isBright && part.ChangedAt > last && (number - part.ChangedAt) * seconds <= togetherSeconds)
                changed++;
        }
        if (changed < area * parts.Length)
            continue;
        (isBright, last) = (!isBright, number);
        changes.Add(number);
    }
    return changes;
}

bool Report(string title, List<int> changes)
{
    var (most, end) = (0, 0);
    foreach (var change in changes)
    {
        var count = changes.Count(other => other <= change && (change - other) * seconds < 1f);
        if (count > most)
            (most, end) = (count, change);
    }
    // A flash is two changes.
    var isHarmless = most <= 2 * MaxFlashes;
    var place = most > 0 ? $", until {Path.GetFileName(files[end])}" : "";
    Console.WriteLine(FormattableString.Invariant($"{title} within a second: {most / 2f}{place}{(isHarmless ? "" : ". TOO MANY")}"));
    return isHarmless;
}

/// <summary>How light and how red each part of a picture is.</summary>
sealed record Picture(float[] Light, float[] Red)
{
    const int Columns = 64;
    const int Rows = 36;
    public const int Parts = Columns * Rows;

    static readonly float[] Linear = [.. Enumerable.Range(0, 256).Select(static value => ToLinear(value / 255f))];

    public static Picture Read(string file)
    {
        var image = ImageResult.FromMemory(File.ReadAllBytes(file), ColorComponents.RedGreenBlue);
        var (light, red, pixels) = (new float[Parts], new float[Parts], new int[Parts]);
        for (var y = 0; y < image.Height; y++)
        for (var x = 0; x < image.Width; x++)
        {
            var pixel = image.Data.AsSpan((y * image.Width + x) * 3, 3);
            var (r, g, b) = (Linear[pixel[0]], Linear[pixel[1]], Linear[pixel[2]]);
            var part = y * Rows / image.Height * Columns + x * Columns / image.Width;
            pixels[part]++;
            light[part] += 0.2126f * r + 0.7152f * g + 0.0722f * b;
            // WCAG calls this saturated red.
            if (r >= 0.8f * (r + g + b))
                red[part] += MathF.Max(r - g - b, 0f) * 320f;
        }
        for (var part = 0; part < Parts; part++)
        {
            light[part] /= pixels[part];
            red[part] /= pixels[part];
        }
        return new(light, red);
    }

    static float ToLinear(float value) => value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);
}
