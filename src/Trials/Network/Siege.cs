using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using LiteNetLib;
using LiteNetLib.Utils;
using Nimbo;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>Sends everything that attackers could send to a game server on this machine.</summary>
sealed class Siege : IDisposable
{
    const int Knockers = 24;
    const int Flooders = 3;
    const int JunkPerFrame = 10;
    const int CallsPerFrame = 4;
    const int RequestsPerFrame = 200;
    const int MaxJunkBytes = 1200;

    readonly GameServerAddress server;
    readonly Random random = new(1);
    readonly UdpClient junk = new();
    readonly List<(NetManager Net, EventBasedNetListener Events)> knockers = [];
    readonly List<SiegeGuest> flooders = [];
    readonly Squatters squatters;
    readonly Spammers spammers;
    readonly byte[] wrongKey;
    readonly NetworkWriter writer = new();
    MessageLine? calls;

    /// <param name="belongings">IDs of what other players could lose.</param>
    public Siege(GameServerAddress server, PlayFabAuthenticationContext account, string[] belongings)
    {
        Trespasser = new(server, account, belongings);
        this.server = server;
        using var otherCurve = ECDiffieHellman.Create(ECCurve.NamedCurves.brainpoolP256r1);
        wrongKey = otherCurve.ExportSubjectPublicKeyInfo();
        for (var i = 0; i < Knockers; i++)
            AddKnocker();
        for (var i = 0; i < Flooders; i++)
        {
            // Each needs an account, because an account plays on only one connection.
            using var own = new AccountLine(server, $"Flooder{i}");
            flooders.Add(new(server, own.Session));
        }
        squatters = new(server);
        spammers = new(server);
        Deaf = new(server);
    }

    public Trespasser Trespasser { get; }
    public int BadKeys { get; private set; }
    public int JunkPackets { get; private set; }
    public int JunkCalls { get; private set; }
    public int SquattersConnections => squatters.Connections;
    public int MegabytesOfPieces => squatters.MegabytesSent;
    public DeafClients Deaf { get; }
    public int SpamMessages => spammers.Written;
    public int FlooderDisconnections => flooders.Sum(static one => one.Connections) - flooders.Count;

    /// <summary>Adds a client with an invalid key, which connects again as soon as it's refused.</summary>
    void AddKnocker()
    {
        var events = new EventBasedNetListener();
        var net = SocketNet.Make(events);
        events.PeerDisconnectedEvent += (_, _) => Knock(net);
        net.Start();
        Knock(net);
        knockers.Add((net, events));
    }

    void Knock(NetManager net)
    {
        BadKeys++;
        var hello = new NetDataWriter();
        hello.Put(wrongKey);
        net.Connect(server.Host, server.Port, hello);
    }

    public void Frame(float seconds)
    {
        foreach (var (net, _) in knockers)
            net.PollEvents();
        squatters.Frame(seconds);
        spammers.Frame();
        Deaf.Frame(seconds);
        for (var i = 0; i < JunkPerFrame; i++)
        {
            var packet = new byte[random.Next(1, MaxJunkBytes)];
            random.NextBytes(packet);
            junk.Send(packet, new IPEndPoint(IPAddress.Loopback, i % 2 == 0 ? server.Port : server.Accounts.Port));
            JunkPackets++;
        }
        CallNonsense();
        Trespasser.Frame();
        foreach (var flooder in flooders)
        {
            Flood(flooder);
            flooder.Frame();
        }
    }

    /// <summary>Calls functions that don't exist. One call in a hundred is malformed, which costs the connection.</summary>
    void CallNonsense()
    {
        if (calls is not { Line.IsOpen: true })
            calls = new(SocketDialer.Dial(server.Accounts), int.MaxValue / 2);
        calls.Receive();
        while (calls.TryRead(new())) { }
        for (var i = 0; i < CallsPerFrame; i++)
        {
            writer.Clear();
            if (random.Next(100) > 0)
                writer.Write(Guid.NewGuid().ToString("N"));
            writer.Write($"Nonsense{random.Next()}");
            writer.Write("no token");
            writer.WriteLong("{\"a\":[null]}");
            calls.Send(writer.Written);
            JunkCalls++;
        }
    }

    /// <summary>
    /// Lets the first client join everybody's rooms and report that it's ready, over and over. The others keep entering open worlds.
    /// </summary>
    void Flood(SiegeGuest flooder)
    {
        if (!flooder.IsAccepted)
            return;
        if (flooder == flooders[0])
        {
            foreach (var room in flooder.Rooms)
                flooder.Ask(ServerMatchOperation.Join, room.matchId);
            for (var i = 0; i < RequestsPerFrame; i++)
                flooder.Ask(ServerMatchOperation.Ready);
            return;
        }
        flooder.Ask(ServerMatchOperation.RequestOpenWorld);
        for (var i = 0; i < RequestsPerFrame; i++)
            flooder.Ask(i % 2 == 0 ? ServerMatchOperation.JoinOpenWorld : ServerMatchOperation.StartOpenWorld, flooder.Room);
    }

    public void Dispose()
    {
        Trespasser.Dispose();
        squatters.Dispose();
        spammers.Dispose();
        Deaf.Dispose();
        foreach (var flooder in flooders)
            flooder.Leave();
        foreach (var (net, _) in knockers)
            net.Stop();
        calls?.Line.Close();
        junk.Dispose();
    }
}
