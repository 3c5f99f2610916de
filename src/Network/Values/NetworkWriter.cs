using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace ZarnNetwork;

/// <summary>Writes values one after another, in little-endian order.</summary>
public sealed class NetworkWriter
{
    /// <summary>In bytes of UTF-8.</summary>
    public const int MaxTextBytes = ushort.MaxValue - 1;

    byte[] buffer = new byte[256];

    public int Length { get; private set; }
    public ReadOnlySpan<byte> Written => buffer.AsSpan(0, Length);
    internal byte[] Buffer => buffer;

    public void Clear() => Length = 0;

    Span<byte> Advance(int count)
    {
        if (Length + count > buffer.Length)
            Array.Resize(ref buffer, Math.Max(buffer.Length * 2, Length + count));
        Length += count;
        return buffer.AsSpan(Length - count, count);
    }

    public void Write(ReadOnlySpan<byte> bytes) => bytes.CopyTo(Advance(bytes.Length));

    public void Write(byte value) => Advance(1)[0] = value;

    public void Write(bool value) => Write(value ? (byte)1 : (byte)0);

    public void Write(float value) => BinaryPrimitives.WriteSingleLittleEndian(Advance(4), value);

    public void Write(double value) => BinaryPrimitives.WriteDoubleLittleEndian(Advance(8), value);

    public void Write(ushort value) => BinaryPrimitives.WriteUInt16LittleEndian(Advance(2), value);

    public void Write(uint value) => BinaryPrimitives.WriteUInt32LittleEndian(Advance(4), value);

    public void Write(Guid value) => value.TryWriteBytes(Advance(16));

    public void Write(DateTime value) => Write(value.ToOADate());

    public void Write(Vector3 value)
    {
        Write(value.X);
        Write(value.Y);
        Write(value.Z);
    }

    public void Write(Quaternion value)
    {
        Write(value.X);
        Write(value.Y);
        Write(value.Z);
        Write(value.W);
    }

    /// <summary>Writes small numbers in one byte.</summary>
    public void WriteCompact(ulong value)
    {
        if (value <= 240)
            Write((byte)value);
        else if (value <= 2287)
        {
            Write((byte)(241 + ((value - 240) >> 8)));
            Write((byte)(value - 240));
        }
        else if (value <= 67823)
        {
            Write((byte)249);
            Write((byte)((value - 2288) >> 8));
            Write((byte)(value - 2288));
        }
        else
        {
            var count = Math.Max(3, (71 - BitOperations.LeadingZeroCount(value)) / 8);
            Write((byte)(247 + count));
            for (var i = 0; i < count; i++)
                Write((byte)(value >> (8 * i)));
        }
    }

    /// <summary>Writes small numbers of either sign in one byte.</summary>
    public void WriteCompact(int value) => WriteCompact((ulong)(((long)value << 1) ^ ((long)value >> 63)));

    /// <summary>Writes a text of any length.</summary>
    public void WriteLong(string text)
    {
        var count = Encoding.UTF8.GetByteCount(text);
        WriteCompact((ulong)count);
        Encoding.UTF8.GetBytes(text, Advance(count));
    }

    /// <summary>Distinguishes null from an empty text.</summary>
    public void Write(string? text)
    {
        if (text is null)
        {
            Write((ushort)0);
            return;
        }
        var count = Encoding.UTF8.GetByteCount(text);
        if (count > MaxTextBytes)
            throw new ArgumentException($"A text of {count} bytes can't be sent: the limit is {MaxTextBytes}.", nameof(text));
        Write((ushort)(count + 1));
        Encoding.UTF8.GetBytes(text, Advance(count));
    }
}
