using System.Numerics;
using Nimbo;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// An attacker with an ordinary account that tries everything: all calls of the account service, and all messages of the match server.
/// </summary>
sealed class Trespasser : IDisposable
{
    const int Lines = 3;
    const int CallsPerFrame = 3;
    const int MaxUnanswered = 60;
    const int RequestsPerFrame = 3;

    readonly GameServerAddress server;
    readonly PlayFabAuthenticationContext account;
    readonly Random random = new(2);
    readonly OddRequests requests;
    readonly string[] ids;
    readonly string[] roads = [.. AllRaces.Online.Select(static race => race.raceName)];
    readonly SiegeGuest guest;
    readonly (MessageLine Line, int Unanswered)[] lines = new (MessageLine, int)[Lines];
    readonly NetworkWriter writer = new();
    int number;

    /// <param name="ids">IDs of what belongs to others.</param>
    public Trespasser(GameServerAddress server, PlayFabAuthenticationContext account, string[] ids)
    {
        (this.server, this.account, this.ids) = (server, account, [.. ids, account.PlayFabId, account.EntityId]);
        requests = new(random, this.ids);
        guest = new(server, account);
    }

    public int Calls => number;

    /// <summary>Number of times that every kind of call was sent.</summary>
    public int Rounds => number / requests.Kinds;

    public int Messages { get; private set; }
    public int Disconnections => guest.Connections - 1;

    public void Frame()
    {
        for (var i = 0; i < Lines; i++)
            Call(ref lines[i]);
        if (guest.IsAccepted)
            for (var i = 0; i < RequestsPerFrame; i++)
                Disturb();
        guest.Frame();
    }

    void Call(ref (MessageLine Line, int Unanswered) one)
    {
        if (one.Line is not { Line.IsOpen: true })
            one = (new(SocketDialer.Dial(server.Accounts), int.MaxValue / 2), 0);
        one.Line.Receive();
        if (!one.Line.Line.HasAnswered)
            return;
        while (one.Line.TryRead(new()))
            one.Unanswered--;
        for (var i = 0; i < CallsPerFrame && one.Unanswered < MaxUnanswered; i++)
        {
            var (name, body) = requests.Next(number++);
            writer.Clear();
            writer.Write(Guid.NewGuid().ToString("N"));
            writer.Write(name);
            writer.Write(account.EntityToken);
            writer.WriteLong(body);
            // Send some calls twice with the same ID.
            for (var times = random.Next(10) == 0 ? 2 : 1; times > 0; times--, one.Unanswered++)
                one.Line.Send(writer.Written);
        }
    }

    /// <summary>Sends requests in any order, about anybody's match.</summary>
    void Disturb()
    {
        Messages++;
        var rooms = guest.Rooms;
        Guid match;
        if (random.Next(3) == 0)
            match = guest.Room;
        else
            match = rooms.Length > 0 ? rooms[random.Next(rooms.Length)].matchId : Guid.NewGuid();
        switch (random.Next(20))
        {
            case 0:
                guest.Send(new MatchNetworkManager.AuthMessage { PlayFabId = One(ids), EntityToken = account.EntityToken });
                break;
            case 1:
                guest.Send(new MatchNetworkManager.CustomizeMessage { PlayFabId = One(ids) });
                break;
            case 2:
                guest.SendRaw(OddMessage());
                break;
            case 3:
                guest.AskForPlayer();
                break;
            default:
                guest.Ask(
                    (ServerMatchOperation)random.Next(Enum.GetValues<ServerMatchOperation>().Length + 1),
                    match,
                    random.Next(4) switch
                    {
                        0 => null,
                        1 => new string('x', random.Next(60_000)),
                        2 => One(roads),
                        _ => "car42",
                    }
                );
                break;
        }
    }

    string One(string[] texts) => texts[random.Next(texts.Length)];

    /// <summary>
    /// Returns a message like those that a client sends about its own objects, but about others' objects and with invalid numbers.
    /// </summary>
    NetworkWriter OddMessage()
    {
        const int kinds = 13;
        const int objects = 60;
        const int parts = 6;
        writer.Clear();
        writer.Write((byte)random.Next(kinds));
        writer.WriteCompact((ulong)random.Next(objects));
        writer.Write((byte)random.Next(parts));
        writer.Write((byte)random.Next(parts));
        for (var i = random.Next(4); i > 0; i--)
            writer.Write(new Vector3(float.NaN, float.PositiveInfinity, 1e30f));
        return writer;
    }

    public void Dispose()
    {
        guest.Leave();
        foreach (var (line, _) in lines)
            line?.Line.Close();
    }
}
