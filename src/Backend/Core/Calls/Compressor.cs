using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Nimbo;

/// <summary>
/// Compresses text. The format is Base64 of the text's length in UTF-8 bytes (32-bit signed, little-endian), followed by its gzip stream.
/// </summary>
public static class Compressor
{
    const int PrefixSize = 4;

    /// <summary>Maximum compression ratio of Deflate. A prefix that claims more is forged or damaged.</summary>
    const int HighestRatio = 1032;

    public static string Compress(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        using var packed = new MemoryStream();
        Span<byte> prefix = stackalloc byte[PrefixSize];
        BinaryPrimitives.WriteInt32LittleEndian(prefix, plain.Length);
        packed.Write(prefix);
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            gzip.Write(plain);
        return Convert.ToBase64String(packed.GetBuffer(), 0, (int)packed.Length);
    }

    /// <summary>
    /// Returns as many bytes of text as the prefix says. Throws <see cref="FormatException"/> or <see cref="InvalidDataException"/> if the
    /// text isn't compressed.
    /// </summary>
    public static string Decompress(string packedText)
    {
        var bytes = Convert.FromBase64String(packedText);
        if (bytes.Length < PrefixSize)
            throw new FormatException("The packed text is too short.");
        var length = BinaryPrimitives.ReadInt32LittleEndian(bytes);
        if (length < 0 || length > (long)(bytes.Length - PrefixSize) * HighestRatio)
            throw new FormatException($"The packed text claims {length} bytes, which can't be.");

        var plain = new byte[length];
        using var gzip = new GZipStream(new MemoryStream(bytes, PrefixSize, bytes.Length - PrefixSize), CompressionMode.Decompress);
        gzip.ReadAtLeast(plain, length, throwOnEndOfStream: false);
        return Encoding.UTF8.GetString(plain);
    }

    /// <summary>Detects compressed text without an exception: its gzip stream starts with 1F 8B at byte 4.</summary>
    public static bool LooksPacked(string text)
    {
        if (text.Length < 12)
            return false;
        Span<byte> head = stackalloc byte[6];
        return Convert.TryFromBase64Chars(text.AsSpan(0, 8), head, out var count) && count == 6 && head[4] == 0x1F && head[5] == 0x8B;
    }
}
