using System.Net;
using System.Security.Cryptography;
using LiteNetLib;
using LiteNetLib.Layers;
using LiteNetLib.Utils;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// A connection to a port of a game server without a game behind it, from any address of this machine. It has no threads, so there can be
/// hundreds.
/// </summary>
sealed class RawLine : IDisposable
{
    readonly GameServerAddress server;
    readonly ECDiffieHellman key = LineEncryption.FreshKey();
    readonly NetDataWriter hello = new();
    readonly NetManager net;
    LineEncryption? encryption;

    /// <param name="machine">Address to connect from. All that start with 127 belong to this machine.</param>
    /// <param name="packets">Changes the packets, if the client isn't an ordinary one.</param>
    public RawLine(GameServerAddress server, IPAddress machine, PacketLayerBase? packets = null)
    {
        this.server = server;
        var events = new EventBasedNetListener();
        events.NetworkReceiveEvent += (_, reader, _, _) => Take(reader.GetRemainingBytes());
        events.PeerDisconnectedEvent += (_, _) =>
        {
            encryption?.Dispose();
            encryption = null;
            Closed?.Invoke();
        };
        net = SocketNet.Make(events, packets);
        net.IPv6Enabled = false;
        net.StartInManualMode(machine, IPAddress.IPv6Any, 0);
        hello.Put(key.ExportSubjectPublicKeyInfo());
        hello.Put(SocketNet.Version);
        Connect();
    }

    public event Action? Opened;
    public event Action? Closed;

    /// <summary>True once the server has accepted the connection, until it closes it.</summary>
    public bool IsOpen => encryption is not null;

    public void Connect() => net.Connect(server.Host, server.Port, hello);

    void Take(byte[] received)
    {
        if (IsOpen)
            return;
        encryption = LineEncryption.OfClient(key, server.Key, received);
        Opened?.Invoke();
    }

    /// <summary>Sends one piece of a message. A message ends with its first piece that is shorter than the others.</summary>
    public void Send(ReadOnlySpan<byte> piece) =>
        net.FirstPeer?.Send(encryption!.Encrypt(piece, isLoose: false), DeliveryMethod.ReliableOrdered);

    /// <summary>Keeps the connection open even if the server sends nothing anymore.</summary>
    public void Stay() => net.DisconnectTimeout = int.MaxValue;

    public void Frame(float seconds)
    {
        net.PollEvents();
        net.ManualUpdate(seconds * 1000f);
    }

    public void Dispose()
    {
        net.Stop(true);
        encryption?.Dispose();
        key.Dispose();
    }
}
