using System.Net;
using LiteNetLib;

namespace ZarnNetwork;

/// <summary>A line to another machine. Nothing is sent before encryption is set up.</summary>
sealed class SocketLine(Action flush) : ILine, IDisposable
{
    /// <summary>Number of queued packets, of about 1,000 bytes each, above which the line is congested.</summary>
    const int MostWaiting = 256;

    /// <summary>Number of queued packets above which the line is closed.</summary>
    const int MostEverWaiting = 10_000;

    NetworkWriter arriving = new();
    NetworkWriter read = new();
    readonly NetworkWriter waiting = new();
    Seal? seal;

    public NetPeer? Peer { get; set; }
    public bool IsOpen { get; private set; } = true;
    public bool IsSealed => seal is not null;
    public bool HasAnswered => IsSealed;
    public bool IsCongested => Peer?.GetPacketsCountInReliableQueue(ordered: true) > MostWaiting;
    public IPAddress? Origin => Peer is { } peer ? SocketNet.MachineOf(peer.Address) : null;

    /// <summary>Called before each read. A client's line uses it to process its own network events.</summary>
    public Action? Poll { get; init; }

    public void SealWith(Seal made)
    {
        seal = made;
        if (waiting.Length == 0)
            return;
        Send(waiting.Written);
        waiting.Clear();
    }

    public void Send(ReadOnlySpan<byte> bytes)
    {
        if (!IsOpen)
            return;
        if (seal is null || Peer is null)
            waiting.Write(bytes);
        else if (Try(bytes, DeliveryMethod.ReliableOrdered))
            flush();
    }

    public void SendLoose(ReadOnlySpan<byte> bytes)
    {
        if (IsOpen && seal is not null && Peer is not null && Try(bytes, DeliveryMethod.Unreliable))
            flush();
    }

    bool Try(ReadOnlySpan<byte> bytes, DeliveryMethod method)
    {
        if (Peer!.GetPacketsCountInReliableQueue(ordered: true) > MostEverWaiting)
        {
            Log.Warning("The other end takes nothing: the connection is closed.");
            Close();
            return false;
        }
        try
        {
            Peer.Send(seal!.Close(bytes, method == DeliveryMethod.Unreliable), method);
            return true;
        }
        catch (TooBigPacketException)
        {
            Log.Error($"{bytes.Length} bytes are too much to send at once: the connection is closed.");
            Close();
            return false;
        }
    }

    /// <summary>
    /// Accepts received data. If it was damaged or forged, the line is closed. Loose data is dropped instead, as it may also arrive late or
    /// twice.
    /// </summary>
    public void Take(ReadOnlySpan<byte> bytes, bool isLoose)
    {
        if (!IsOpen)
            return; // Data may still arrive after the line was closed.
        if (seal is null || !seal.TryOpen(bytes, isLoose, arriving) && !isLoose)
            Close();
    }

    public ArraySegment<byte> Receive()
    {
        Poll?.Invoke();
        (arriving, read) = (read, arriving);
        arriving.Clear();
        return new(read.Buffer, 0, read.Length);
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        Peer?.Disconnect();
        Closed?.Invoke();
    }

    public event Action? Closed;

    public void Dispose()
    {
        Close();
        seal?.Dispose();
    }
}
