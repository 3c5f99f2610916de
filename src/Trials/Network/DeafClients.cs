using System.Diagnostics;
using System.Net;
using Nimbo;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// Modified clients that ask a game server for long responses, but never confirm what they receive. When the server disconnects them, they
/// keep sending anyway, and connect once more.
/// </summary>
sealed class DeafClients : IDisposable
{
    const int Machines = 8;
    const int LinesPerMachine = 8;

    readonly List<DeafClient> clients = [];

    public DeafClients(GameServerAddress server)
    {
        for (var i = 0; i < Machines; i++)
        {
            IPAddress machine = new([127, 0, 1, (byte)(1 + i)]);
            using var account = new AccountLine(server, $"Deaf{i}");
            clients.Add(new(server, machine, Introduction(account.Session)));
            for (var line = 0; line < LinesPerMachine; line++)
                clients.Add(new(server.Accounts, machine, CatalogCall(account.Session)));
        }
    }

    /// <summary>Number of connections that the server has accepted.</summary>
    public int Connections => clients.Sum(static one => one.Connections);

    public int Disconnections => clients.Sum(static one => one.Disconnections);

    /// <summary>Longest time, in seconds, for which the server has kept one of the connections.</summary>
    public double LongestStay => clients.Max(static one => one.LongestStay);

    /// <summary>Signs the player in at the match server.</summary>
    static byte[] Introduction(PlayFabAuthenticationContext account)
    {
        var (message, messages) = (new NetworkWriter(), new NetworkWriter());
        RecordHandlers<ILine>.Write(
            message,
            new MatchNetworkManager.AuthMessage { PlayFabId = account.PlayFabId, EntityToken = account.EntityToken }
        );
        Add();
        message.Clear();
        message.Write((byte)MessageKind.Ready);
        Add();
        return messages.Written.ToArray();

        void Add()
        {
            messages.WriteCompact((ulong)message.Length);
            messages.Write(message.Written);
        }
    }

    /// <summary>Asks the account service for its longest response.</summary>
    static byte[] CatalogCall(PlayFabAuthenticationContext account)
    {
        var (call, message) = (new NetworkWriter(), new NetworkWriter());
        call.Write(Guid.NewGuid().ToString("N"));
        call.Write("GetCatalogItems");
        call.Write(account.EntityToken);
        call.WriteLong(JsonPlugin.ToJson(new GetCatalogItemsRequest { CatalogVersion = "NimboItems" }));
        message.Write((uint)call.Length);
        message.Write(call.Written);
        return message.Written.ToArray();
    }

    public void Frame(float seconds)
    {
        foreach (var client in clients)
            client.Frame(seconds);
    }

    public void Dispose()
    {
        foreach (var client in clients)
            client.Dispose();
    }

    /// <summary>One client, with all connections that it has ever opened.</summary>
    /// <param name="request">Sent over each new connection.</param>
    sealed class DeafClient(GameServerAddress server, IPAddress machine, byte[] request) : IDisposable
    {
        readonly List<RawLine> lines = [];
        DeafLayer? packets;
        long since;

        public int Connections { get; private set; }
        public int Disconnections { get; private set; }
        public double LongestStay { get; private set; }

        void Connect()
        {
            packets = new();
            var line = new RawLine(server, machine, packets);
            line.Opened += () =>
            {
                Connections++;
                since = Stopwatch.GetTimestamp();
                line.Stay();
                line.Send(request);
            };
            lines.Add(line);
        }

        public void Frame(float seconds)
        {
            if (packets is null)
                Connect();
            foreach (var line in lines)
                line.Frame(seconds);
            // Otherwise the server is still full.
            if (lines[^1].IsOpen)
            {
                LongestStay = Math.Max(LongestStay, Stopwatch.GetElapsedTime(since).TotalSeconds);
                if (packets!.IsDisconnected)
                    Disconnections++;
            }
            if (packets!.IsDisconnected)
                Connect();
        }

        public void Dispose()
        {
            foreach (var line in lines)
                line.Dispose();
        }
    }
}
