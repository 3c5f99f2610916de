using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace ZarnNetwork;

/// <summary>Reads values from untrusted data. Every length is checked against the data that is actually there.</summary>
public sealed class NetworkReader
{
    static readonly UTF8Encoding Strict = new(false, throwOnInvalidBytes: true);

    byte[] buffer = [];
    int next;
    int end;

    /// <summary>Resolves references to shared objects.</summary>
    internal IReadOnlyDictionary<uint, NetworkIdentity>? Objects { get; set; }

    /// <summary>Maximum length of the texts that <see cref="ReadText()"/> returns. Longer ones are cut off.</summary>
    internal int MaxTextLength { get; set; } = int.MaxValue;

    public int Left => end - next;

    public void Open(byte[] bytes, int start, int count) => (buffer, next, end) = (bytes, start, start + count);

    /// <summary>Passes the next bytes to another reader.</summary>
    internal void Slice(int count, NetworkReader into)
    {
        if (count > Left)
            throw new BadDataException($"{count} bytes were announced, but only {Left} are left.");
        into.Open(buffer, next, count);
        into.Objects = Objects;
        next += count;
    }

    ReadOnlySpan<byte> Advance(int count)
    {
        if (count > Left)
            throw new BadDataException($"{count} bytes were requested, but only {Left} are left.");
        next += count;
        return buffer.AsSpan(next - count, count);
    }

    public byte ReadByte() => Advance(1)[0];

    public float ReadFloat() => BinaryPrimitives.ReadSingleLittleEndian(Advance(4));

    public double ReadDouble() => BinaryPrimitives.ReadDoubleLittleEndian(Advance(8));

    public ushort ReadUInt16() => BinaryPrimitives.ReadUInt16LittleEndian(Advance(2));

    public Guid ReadGuid() => new(Advance(16));

    public Vector3 ReadVector() => new(ReadFloat(), ReadFloat(), ReadFloat());

    public Quaternion ReadQuaternion() => new(ReadFloat(), ReadFloat(), ReadFloat(), ReadFloat());

    public bool ReadBool() =>
        ReadByte() switch
        {
            0 => false,
            1 => true,
            var other => throw new BadDataException($"{other} isn't a bool."),
        };

    public DateTime ReadTime()
    {
        try
        {
            return DateTime.SpecifyKind(DateTime.FromOADate(ReadDouble()), DateTimeKind.Utc);
        }
        catch (ArgumentException)
        {
            throw new BadDataException("That isn't a valid time.");
        }
    }

    public ulong ReadCompact()
    {
        var first = ReadByte();
        if (first <= 240)
            return first;
        if (first <= 248)
            return 240 + ((ulong)(first - 241) << 8) + ReadByte();
        if (first == 249)
            return 2288 + ((ulong)ReadByte() << 8) + ReadByte();
        var value = 0ul;
        for (var i = 0; i < first - 247; i++)
            value |= (ulong)ReadByte() << (8 * i);
        return value;
    }

    public uint ReadCompactUInt() =>
        ReadCompact() is <= uint.MaxValue and var value ? (uint)value : throw new BadDataException("A number is too large.");

    public int ReadCompactInt()
    {
        var folded = ReadCompact();
        var value = (long)(folded >> 1) ^ -(long)(folded & 1);
        return value is >= int.MinValue and <= int.MaxValue ? (int)value : throw new BadDataException("A number is too large.");
    }

    public string? ReadText()
    {
        var count = ReadUInt16();
        if (count == 0)
            return null;
        var text = ReadText(count - 1);
        return text.Length > MaxTextLength ? text[..MaxTextLength] : text;
    }

    public string ReadLongText() => ReadText((int)Math.Min(ReadCompact(), int.MaxValue));

    string ReadText(int bytes)
    {
        try
        {
            return Strict.GetString(Advance(bytes));
        }
        catch (DecoderFallbackException)
        {
            throw new BadDataException("A text isn't UTF-8.");
        }
    }

    /// <summary>Returns null if the object no longer exists, or doesn't exist yet.</summary>
    public NetworkIdentity? ReadIdentity()
    {
        var id = ReadCompactUInt();
        return Objects is not null && Objects.TryGetValue(id, out var found) && found ? found : null;
    }
}
