using System.Buffers.Binary;
using System.Net;
using LiteNetLib.Layers;

namespace ZarnNetwork;

/// <summary>
/// Simulates a modified client, for testing: it never confirms what it receives, and stays connected after the server has disconnected it.
/// </summary>
sealed class DeafLayer() : PacketLayerBase(Checksums.ExtraPacketSizeForLayer)
{
    const int KindMask = 0x1F;
    const int Confirmation = 3;
    const int Disconnection = 8;
    const int Merged = 13;
    const int ConfirmationHeaderBytes = 4;
    const int MergedHeaderBytes = 1;

    static readonly Crc32cLayer Checksums = new();

    /// <summary>Whether the server has disconnected the client.</summary>
    public bool IsDisconnected { get; private set; }

    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
    {
        Checksums.ProcessInboundPacket(ref endPoint, ref data, ref length);
        if (length == 0 || (data[0] & KindMask) != Disconnection)
            return;
        IsDisconnected = true;
        length = 0; // The library drops it.
    }

    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
    {
        var packet = data.AsSpan(offset, length);
        if ((packet[0] & KindMask) == Merged)
            for (var rest = packet[MergedHeaderBytes..]; rest.Length > sizeof(ushort); )
            {
                var end = sizeof(ushort) + BinaryPrimitives.ReadUInt16LittleEndian(rest);
                Silence(rest[sizeof(ushort)..end]);
                rest = rest[end..];
            }
        else
            Silence(packet);
        Checksums.ProcessOutBoundPacket(ref endPoint, ref data, ref offset, ref length);
    }

    /// <summary>If the packet confirms others, removes their numbers from it.</summary>
    static void Silence(Span<byte> packet)
    {
        if ((packet[0] & KindMask) == Confirmation)
            packet[ConfirmationHeaderBytes..].Clear();
    }
}
