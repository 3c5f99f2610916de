using System.Buffers.Binary;

namespace ZarnNetwork;

/// <summary>Sends and receives whole messages of any length over a line, in pieces that the line can carry.</summary>
/// <param name="maxLength">Maximum length of a received message, in bytes.</param>
public sealed class MessageLine(ILine line, int maxLength)
{
    const int MaxPieceBytes = 60_000;
    const int LengthBytes = 4;

    /// <summary>Limit of buffered data, in multiples of the longest message.</summary>
    const int MaxUnreadMessages = 2;

    readonly NetworkWriter outgoing = new();
    byte[] buffer = new byte[1024];
    int start;
    int end;

    public ILine Line => line;

    public void Send(ReadOnlySpan<byte> message)
    {
        outgoing.Clear();
        outgoing.Write((uint)message.Length);
        outgoing.Write(message);
        for (var left = outgoing.Written; left.Length > 0; left = left[Math.Min(left.Length, MaxPieceBytes)..])
            line.Send(left[..Math.Min(left.Length, MaxPieceBytes)]);
    }

    /// <summary>Reads the next message if it's complete. It's valid until the next <see cref="Receive"/>.</summary>
    public bool TryRead(NetworkReader message)
    {
        if (end - start < LengthBytes)
            return false;
        var length = BinaryPrimitives.ReadUInt32LittleEndian(buffer.AsSpan(start));
        if (length > maxLength)
            throw new BadDataException($"A message of {length} bytes was announced, but the limit is {maxLength}.");
        if (end - start - LengthBytes < length)
            return false;
        message.Open(buffer, start + LengthBytes, (int)length);
        start += LengthBytes + (int)length;
        return true;
    }

    /// <summary>Buffers all data that has arrived, no matter how much of it will be read now.</summary>
    public void Receive()
    {
        ReadOnlySpan<byte> bytes = line.Receive();
        if (bytes.Length == 0)
            return;
        var unread = end - start;
        if (unread + (long)bytes.Length > MaxUnreadMessages * (long)maxLength)
            throw new BadDataException("More is sent than may be read.");
        if (end + bytes.Length > buffer.Length)
        {
            var target = unread + bytes.Length > buffer.Length ? new byte[Math.Max(2 * buffer.Length, unread + bytes.Length)] : buffer;
            buffer.AsSpan(start, unread).CopyTo(target);
            buffer = target;
            start = 0;
            end = unread;
        }
        bytes.CopyTo(buffer.AsSpan(end));
        end += bytes.Length;
    }
}
