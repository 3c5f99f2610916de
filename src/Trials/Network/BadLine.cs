using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace ZarnTrials;

/// <summary>Relays packets between players and a game server on this machine, and simulates a bad connection.</summary>
public sealed class BadLine : IDisposable
{
    const int MaxPacketBytes = 65_536;
    const int MaxJunkBytes = 1200;

    readonly BadLineSettings settings;
    readonly Socket players;
    readonly IPEndPoint server;

    /// <summary>One socket for each player, so that the server sees each of them at a port of their own.</summary>
    readonly Dictionary<EndPoint, Socket> lines = [];

    readonly PriorityQueue<Packet, double> underway = new();
    readonly Random random = new(1);
    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly Stream? record;
    readonly byte[] buffer = new byte[MaxPacketBytes];
    readonly Socket junk = Open(0);
    long junkSent;

    sealed record Packet(byte[] Bytes, Socket From, EndPoint To);

    public BadLine(BadLineSettings settings)
    {
        this.settings = settings;
        players = Open(settings.Port);
        server = new(IPAddress.Loopback, settings.ServerPort);
        record = settings.Record is null ? null : File.Create(settings.Record);
    }

    static Socket Open(int port)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };
        socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
        return socket;
    }

    /// <summary>Receives new packets, and forwards those that are due. Must be called about once per millisecond.</summary>
    public void Work()
    {
        EndPoint player = new IPEndPoint(IPAddress.Any, 0);
        while (TryReceive(players, ref player) is { } bytes)
        {
            if (!lines.TryGetValue(player, out var line))
                lines[player] = line = Open(0);
            Take(new(bytes, line, server));
        }
        foreach (var (at, line) in lines)
        {
            EndPoint sender = server;
            while (TryReceive(line, ref sender) is { } bytes)
                Take(new(bytes, players, at));
        }
        while (underway.TryPeek(out var packet, out var due) && due <= watch.Elapsed.TotalMilliseconds)
        {
            underway.Dequeue();
            Send(packet);
        }
        for (; junkSent < settings.Junk * watch.Elapsed.TotalSeconds; junkSent++)
        {
            var nonsense = new byte[random.Next(1, MaxJunkBytes)];
            random.NextBytes(nonsense);
            Send(new(nonsense, junk, server));
        }
    }

    byte[]? TryReceive(Socket socket, ref EndPoint sender)
    {
        try
        {
            return socket.Available > 0 ? buffer[..socket.ReceiveFrom(buffer, ref sender)] : null;
        }
        catch (SocketException)
        {
            // The other end is gone.
            return null;
        }
    }

    void Take(Packet packet)
    {
        record?.Write(packet.Bytes);
        record?.Flush();
        if (Happens(settings.Lost))
            return;
        if (Happens(settings.Damaged))
            packet.Bytes[random.Next(packet.Bytes.Length)] ^= (byte)random.Next(1, 256);
        underway.Enqueue(packet, watch.Elapsed.TotalMilliseconds + settings.Delay + (random.NextDouble() * 2 - 1) * settings.Spread);
    }

    bool Happens(int percent) => random.NextDouble() * 100 < percent;

    static void Send(Packet packet)
    {
        try
        {
            packet.From.SendTo(packet.Bytes, packet.To);
        }
        catch (SocketException) { } // Counts as a lost packet.
    }

    public void Dispose()
    {
        foreach (var line in lines.Values)
            line.Dispose();
        players.Dispose();
        junk.Dispose();
        record?.Dispose();
    }
}
