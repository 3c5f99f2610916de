using System.Buffers.Binary;

namespace ZarnNetwork;

/// <summary>Sends and receives whole messages of any length over a line, in pieces that the line can carry.</summary>
/// <param name="longest">Maximum length of a received message, in bytes.</param>
public sealed class MessageLine(ILine line, int longest)
{
    const int LargestPiece = 60_000;
    const int LengthBytes = 4;

    /// <summary>Limit of buffered data, in multiples of the longest message.</summary>
    const int MostUnread = 2;

    readonly NetworkWriter leaving = new();
    byte[] arrived = new byte[1024];
    int start;
    int end;

    public ILine Line => line;

    public void Send(ReadOnlySpan<byte> message)
    {
        leaving.Clear();
        leaving.Write((uint)message.Length);
        leaving.Write(message);
        for (var left = leaving.Written; left.Length > 0; left = left[Math.Min(left.Length, LargestPiece)..])
            line.Send(left[..Math.Min(left.Length, LargestPiece)]);
    }

    /// <summary>Reads the next message if it's complete. It's valid until the next <see cref="Receive"/>.</summary>
    public bool TryRead(NetworkReader message)
    {
        if (end - start < LengthBytes)
            return false;
        var length = BinaryPrimitives.ReadUInt32LittleEndian(arrived.AsSpan(start));
        if (length > longest)
            throw new BadDataException($"A message of {length} bytes is announced, {longest} are the limit.");
        if (end - start - LengthBytes < length)
            return false;
        message.Open(arrived, start + LengthBytes, (int)length);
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
        if (unread + (long)bytes.Length > MostUnread * (long)longest)
            throw new BadDataException("More is sent than may be read.");
        if (end + bytes.Length > arrived.Length)
        {
            var room = unread + bytes.Length > arrived.Length ? new byte[Math.Max(2 * arrived.Length, unread + bytes.Length)] : arrived;
            arrived.AsSpan(start, unread).CopyTo(room);
            arrived = room;
            start = 0;
            end = unread;
        }
        bytes.CopyTo(arrived.AsSpan(end));
        end += bytes.Length;
    }
}
