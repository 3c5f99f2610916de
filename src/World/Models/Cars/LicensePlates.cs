using System.Collections.Concurrent;
using System.Numerics;

namespace ZarnWorld;

/// <summary>License plates, painted with strokes.</summary>
static class LicensePlates
{
    const float Stroke = 0.85f;
    const float LetterWidth = 4f;
    const float Spacing = 2f;
    const float Top = 2.2f;
    const string Region = "ZRN";

    /// <summary>Strokes of each character, as points on a grid of 4 by 6. A bar separates two strokes.</summary>
    static readonly Dictionary<char, string> Letters = new()
    {
        ['0'] = "00 40 46 06 00",
        ['1'] = "11 20 26",
        ['2'] = "00 40 43 03 06 46",
        ['3'] = "00 40 46 06|13 43",
        ['4'] = "00 03 43|40 46",
        ['5'] = "40 00 03 43 46 06",
        ['6'] = "40 00 06 46 43 03",
        ['7'] = "00 40 16",
        ['8'] = "00 40 46 06 00|03 43",
        ['9'] = "43 03 00 40 46 06",
        ['Z'] = "00 40 06 46",
        ['R'] = "06 00 40 43 03|23 46",
        ['N'] = "06 00 46 40",
    };

    /// <summary>Plates by number. Those of players who have left are collected along with their cars.</summary>
    static readonly ConcurrentDictionary<int, WeakReference<PictureTexture>> made = [];

    /// <summary>Returns the plate of a car. The same name always leads to the same number.</summary>
    public static PictureTexture Of(string name)
    {
        var number = 0;
        foreach (var letter in name)
            number = (number * 31 + letter) % 9000;
        if (made.TryGetValue(number, out var known) && known.TryGetTarget(out var plate) && plate)
            return plate;
        plate = Paint($"{Region} {1000 + number}");
        made[number] = new(plate);
        return plate;
    }

    /// <summary>Adds a gray block for each character, for plates seen from a distance. The plate faces +z.</summary>
    public static void AddBlocks(MeshBuilder builder, Vector2 half, float z)
    {
        const float Pitch = (LetterWidth + Spacing) / 56f * 2f;
        const float Width = LetterWidth / 56f * 2f;
        const float Height = 0.55f;
        builder.Color = new(0.66f, 0.66f, 0.67f);
        for (var i = -4; i < 4; i++)
        {
            if (i == -1)
                continue; // The space between region and number.
            var (left, right) = (-(i * Pitch + Spacing / 56f) * half.X, -(i * Pitch + Spacing / 56f + Width) * half.X);
            builder.Face(
                new(left, -half.Y * Height, z),
                new(left, half.Y * Height, z),
                new(right, half.Y * Height, z),
                new(right, -half.Y * Height, z)
            );
        }
        builder.Color = Color.White;
    }

    static PictureTexture Paint(string text)
    {
        const int Width = 56;
        const int Height = 11;
        var picture = new VectorPicture("Plate " + text, Width, Height);
        var x = (Width - text.Length * (LetterWidth + Spacing) + Spacing) / 2f;
        foreach (var letter in text)
        {
            if (Letters.TryGetValue(letter, out var lines))
                foreach (var line in lines.Split('|'))
                    picture.Line(Stroke, [.. line.Split(' ').SelectMany(p => new[] { x + p[0] - '0', Top + p[1] - '0' })]);
            x += LetterWidth + Spacing;
        }
        return picture.ToPicture(512, 128, new(0.06f, 0.07f, 0.10f), new(0.90f, 0.90f, 0.86f));
    }
}
