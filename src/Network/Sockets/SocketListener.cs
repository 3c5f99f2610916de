using System.Net;
using System.Security.Cryptography;
using LiteNetLib;

namespace ZarnNetwork;

/// <summary>Accepts players at a port of this machine.</summary>
public sealed class SocketListener : IDisposable
{
    const int MostPlayers = 256;

    /// <summary>Limit per machine, or a single one could take all places. It's generous, since many players may share a router.</summary>
    const int MostOfMachine = 64;

    /// <summary>Requests handled per poll. Each key agreement takes about a millisecond, which shouldn't delay the players.</summary>
    const int RequestsAPoll = 2;

    /// <summary>Maximum number of waiting requests.</summary>
    const int MostRequests = 100;

    readonly EventBasedNetListener events = new();
    readonly NetManager net;
    readonly ECDiffieHellman key;
    readonly Queue<ILine> arrived = [];
    readonly Queue<ConnectionRequest> requests = [];
    readonly List<NetPeer> connected = [];

    SocketListener(ECDiffieHellman key)
    {
        this.key = key;
        net = SocketNet.Make(events);
        net.EnableStatistics = true;
        events.ConnectionRequestEvent += Hear;
        events.PeerDisconnectedEvent += static (peer, _) => (peer.Tag as SocketLine)?.Dispose();
        events.NetworkReceiveEvent += static (peer, reader, _, method) =>
            (peer.Tag as SocketLine)?.Take(reader.GetRemainingBytesSpan(), method == DeliveryMethod.Unreliable);
    }

    /// <summary>Returns null if the port is taken.</summary>
    /// <param name="privateKey">In PKCS #8 format.</param>
    public static SocketListener? Open(int port, byte[] privateKey)
    {
        var key = ECDiffieHellman.Create();
        key.ImportPkcs8PrivateKey(privateKey, out _);
        var listener = new SocketListener(key);
        if (listener.net.Start(port))
            return listener;
        listener.Dispose();
        return null;
    }

    public static byte[] MakePrivateKey()
    {
        using var key = Seal.FreshKey();
        return key.ExportPkcs8PrivateKey();
    }

    /// <summary>Key by which clients recognize this server.</summary>
    public byte[] PublicKey => key.ExportSubjectPublicKeyInfo();

    public int Port => net.LocalPort;

    /// <summary>Bytes sent to all players, without IP and UDP headers.</summary>
    public long BytesSent => net.Statistics.BytesSent;

    void Hear(ConnectionRequest request)
    {
        if (
            requests.Count < MostRequests
            && net.ConnectedPeersCount < MostPlayers
            && !IsCrowded(request.RemoteEndPoint.Address)
            && Seal.IsOfCurve(request.Data.RawData.AsSpan(request.Data.Position, request.Data.AvailableBytes))
        )
            requests.Enqueue(request);
        else
            request.Reject();
    }

    bool IsCrowded(IPAddress address)
    {
        var machine = SocketNet.MachineOf(address);
        net.GetConnectedPeers(connected);
        return connected.Count(peer => SocketNet.MachineOf(peer.Address).Equals(machine))
                + requests.Count(one => SocketNet.MachineOf(one.RemoteEndPoint.Address).Equals(machine))
            >= MostOfMachine;
    }

    void Answer(ConnectionRequest request)
    {
        using var fresh = Seal.FreshKey();
        Seal seal;
        try
        {
            seal = Seal.OfServer(key, fresh, request.Data.GetRemainingBytes());
        }
        catch (Exception e) when (e is BadDataException or CryptographicException or ArgumentException)
        {
            request.Reject();
            return;
        }
        var line = new SocketLine(net.TriggerUpdate);
        var peer = request.Accept();
        peer.Tag = line;
        // The only message that isn't encrypted, because the client needs it to derive the encryption keys.
        peer.Send(fresh.ExportSubjectPublicKeyInfo(), DeliveryMethod.ReliableOrdered);
        line.Peer = peer;
        line.SealWith(seal);
        arrived.Enqueue(line);
    }

    /// <summary>Processes the network events of all accepted lines, and passes on new lines.</summary>
    public void Poll(Action<ILine> accept)
    {
        net.PollEvents();
        for (var i = 0; i < RequestsAPoll && requests.TryDequeue(out var request); i++)
            Answer(request);
        while (arrived.TryDequeue(out var line))
            accept(line);
    }

    public void Dispose()
    {
        net.Stop(true);
        key.Dispose();
    }
}
