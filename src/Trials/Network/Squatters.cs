using System.Net;
using System.Security.Cryptography;
using LiteNetLib;
using LiteNetLib.Utils;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// Strangers without accounts who take all places on both ports of a game server, from several addresses. Half of them never say anything.
/// The others send messages that never end, so that the server has to keep them.
/// </summary>
sealed class Squatters : IDisposable
{
    const int Machines = 4;
    const int LinesPerMachine = 64;
    const int PiecesPerFrame = 1;

    /// <summary>Number of pieces that the server accepts for one message.</summary>
    const int MaxPieces = SocketNet.MaxMessageBytes / SocketNet.PieceBytes;

    readonly GameServerAddress server;
    readonly List<Squatter> squatters = [];

    public Squatters(GameServerAddress server)
    {
        this.server = server;
        for (var i = 0; i < Machines * LinesPerMachine; i++)
        {
            // All addresses that start with 127 belong to this machine.
            IPAddress machine = new([127, 0, 0, (byte)(2 + i % Machines)]);
            squatters.Add(new(server, machine, isSilent: i % 2 == 0));
            squatters.Add(new(server.Accounts, machine, isSilent: i % 2 == 0));
        }
    }

    /// <summary>Number of connections that the server has accepted.</summary>
    public int Connections => squatters.Sum(static one => one.Connections);

    public int MegabytesSent => (int)(squatters.Sum(static one => (long)one.PiecesSent) * SocketNet.PieceBytes / 1_000_000);

    public void Frame(float seconds)
    {
        foreach (var squatter in squatters)
            squatter.Frame(seconds);
    }

    public void Dispose()
    {
        foreach (var squatter in squatters)
            squatter.Dispose();
    }

    /// <summary>One connection, which is opened again a little after the server has closed it.</summary>
    sealed class Squatter : IDisposable
    {
        const float PauseSeconds = 1f;

        static readonly byte[] Piece = new byte[SocketNet.PieceBytes];

        readonly GameServerAddress server;
        readonly bool isSilent;
        readonly ECDiffieHellman key = LineEncryption.FreshKey();
        readonly NetDataWriter hello = new();
        readonly NetManager net;
        LineEncryption? encryption;
        int unfinished;
        float pause;

        public Squatter(GameServerAddress server, IPAddress machine, bool isSilent)
        {
            this.server = server;
            this.isSilent = isSilent;
            var events = new EventBasedNetListener();
            events.NetworkReceiveEvent += (_, reader, _, _) => Take(reader.GetRemainingBytes());
            events.PeerDisconnectedEvent += (_, _) => Pause();
            net = SocketNet.Make(events);
            net.IPv6Enabled = false;
            net.StartInManualMode(machine, IPAddress.IPv6Any, 0);
            hello.Put(key.ExportSubjectPublicKeyInfo());
            hello.Put(SocketNet.Version);
            Connect();
        }

        public int Connections { get; private set; }
        public int PiecesSent { get; private set; }

        void Connect() => net.Connect(server.Host, server.Port, hello);

        void Pause()
        {
            encryption?.Dispose();
            encryption = null;
            pause = PauseSeconds;
        }

        void Take(byte[] received)
        {
            if (encryption is not null)
                return;
            encryption = LineEncryption.OfClient(key, server.Key, received);
            unfinished = 0;
            Connections++;
        }

        public void Frame(float seconds)
        {
            net.PollEvents();
            if (pause > 0f && (pause -= seconds) <= 0f)
                Connect();
            for (var i = 0; i < PiecesPerFrame && encryption is not null && !isSilent && unfinished < MaxPieces; i++, unfinished++)
            {
                net.FirstPeer?.Send(encryption.Encrypt(Piece, isLoose: false), DeliveryMethod.ReliableOrdered);
                PiecesSent++;
            }
            net.ManualUpdate(seconds * 1000f);
        }

        public void Dispose()
        {
            net.Stop(true);
            encryption?.Dispose();
            key.Dispose();
        }
    }
}
