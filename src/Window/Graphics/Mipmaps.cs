using System.Numerics;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// Generates a texture's mipmaps, each half the size of the one before, down to one pixel. The driver could do this, too, but a software
/// renderer compiles programs for it, which would delay the game's first frame.
/// </summary>
static unsafe class Mipmaps
{
    public static int CountOf(PictureTexture picture) => BitOperations.Log2((uint)Math.Max(picture.Width, picture.Height)) + 1;

    public static int PixelCountOf(PictureTexture picture)
    {
        var (sum, width, height) = (0, picture.Width, picture.Height);
        for (var level = CountOf(picture); level > 0; level--)
        {
            sum += width * height;
            (width, height) = (Half(width), Half(height));
        }
        return sum;
    }

    /// <param name="pixels">Must have room for <see cref="PixelCountOf"/> pixels.</param>
    public static void Write(PictureTexture picture, uint* pixels)
    {
        picture.Pixels.CopyTo(new Span<byte>(pixels, picture.Pixels.Length));
        var (width, height) = (picture.Width, picture.Height);
        for (var level = CountOf(picture) - 1; level > 0; level--)
        {
            var smaller = pixels + width * height;
            Shrink(pixels, width, height, smaller);
            pixels = smaller;
            (width, height) = (Half(width), Half(height));
        }
    }

    static void Shrink(uint* from, int width, int height, uint* to)
    {
        // A single row or column is its own neighbor.
        var (right, below) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        for (var y = 0; y < Half(height); y++)
        {
            var row = from + y * 2 * width;
            for (var x = 0; x < Half(width); x++, row += 2)
                *to++ = Mean(row[0], row[right], row[below], row[below + right]);
        }
    }

    /// <summary>
    /// Averages four pixels, channel by channel. Adds up two channels at a time, with a free byte above each for the carry.
    /// </summary>
    static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint everyOther = 0x00FF00FF;
        const uint half = 0x00020002;
        var low = (a & everyOther) + (b & everyOther) + (c & everyOther) + (d & everyOther) + half;
        var high = (a >> 8 & everyOther) + (b >> 8 & everyOther) + (c >> 8 & everyOther) + (d >> 8 & everyOther) + half;
        return low >> 2 & everyOther | (high >> 2 & everyOther) << 8;
    }

    public static int Half(int size) => Math.Max(size / 2, 1);
}
