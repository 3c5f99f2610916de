using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Nimbo;

/// <summary>
/// Compresses text. The output is Base64. It encodes the length of the text in UTF-8 bytes (32-bit signed, little-endian), and then the
/// gzip stream.
/// </summary>
public static class Compressor
{
    const int PrefixSize = 4;

    /// <summary>Maximum compression ratio of Deflate. A prefix that claims more is forged or damaged.</summary>
    const int MaxRatio = 1032;

    public static string Compress(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        using var compressed = new MemoryStream();
        Span<byte> prefix = stackalloc byte[PrefixSize];
        BinaryPrimitives.WriteInt32LittleEndian(prefix, plain.Length);
        compressed.Write(prefix);
        using (var gzip = new GZipStream(compressed, CompressionLevel.Optimal, leaveOpen: true))
            gzip.Write(plain);
        return Convert.ToBase64String(compressed.GetBuffer(), 0, (int)compressed.Length);
    }

    /// <summary>
    /// Decompresses text up to the length in its prefix. Throws <see cref="FormatException"/> or <see cref="InvalidDataException"/> if the
    /// text isn't compressed.
    /// </summary>
    public static string Decompress(string compressedText)
    {
        var bytes = Convert.FromBase64String(compressedText);
        if (bytes.Length < PrefixSize)
            throw new FormatException("The packed text is too short.");
        var length = BinaryPrimitives.ReadInt32LittleEndian(bytes);
        if (length < 0 || length > (long)(bytes.Length - PrefixSize) * MaxRatio)
            throw new FormatException($"The packed text claims an impossible length of {length} bytes.");

        var plain = new byte[length];
        using var gzip = new GZipStream(new MemoryStream(bytes, PrefixSize, bytes.Length - PrefixSize), CompressionMode.Decompress);
        gzip.ReadAtLeast(plain, length, throwOnEndOfStream: false);
        return Encoding.UTF8.GetString(plain);
    }

    /// <summary>Detects compressed text without an exception: its gzip stream starts with 1F 8B at byte 4.</summary>
    public static bool LooksCompressed(string text)
    {
        if (text.Length < 12)
            return false;
        Span<byte> head = stackalloc byte[6];
        return Convert.TryFromBase64Chars(text.AsSpan(0, 8), head, out var count) && count == 6 && head[4] == 0x1F && head[5] == 0x8B;
    }
}
