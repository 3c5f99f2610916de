using System.Net;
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

        readonly RawLine line;
        readonly bool isSilent;
        int unfinished;
        float pause;

        public Squatter(GameServerAddress server, IPAddress machine, bool isSilent)
        {
            this.isSilent = isSilent;
            line = new(server, machine);
            line.Opened += () =>
            {
                unfinished = 0;
                Connections++;
            };
            line.Closed += () => pause = PauseSeconds;
        }

        public int Connections { get; private set; }
        public int PiecesSent { get; private set; }

        public void Frame(float seconds)
        {
            if (pause > 0f && (pause -= seconds) <= 0f)
                line.Connect();
            for (var i = 0; i < PiecesPerFrame && line.IsOpen && !isSilent && unfinished < MaxPieces; i++, unfinished++)
            {
                line.Send(Piece);
                PiecesSent++;
            }
            line.Frame(seconds);
        }

        public void Dispose() => line.Dispose();
    }
}
