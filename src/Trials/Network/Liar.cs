using System.Numerics;
using Nimbo;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// A modified client. Depending on its <see cref="LieKind"/>, it sends every message a client may send, filled with odd values, or moves
/// its car as no real one could. It has no world of its own, and knows only what the server sends.
/// </summary>
sealed class Liar : IDisposable
{
    const int FramesOfPose = 3;
    const int FramesOfVictim = 300;
    const int FramesOfRequest = 40;
    const int FramesOfEntering = 120;
    const int FramesOfFinish = 60;
    const int FramesOfReady = 60;

    /// <summary>In m/s.</summary>
    const float DrivingSpeed = 5f;

    /// <summary>One message in this many is about other players' objects, the rest about the client's own.</summary>
    const int OthersShare = 60;

    readonly GameServerAddress server;
    readonly PlayFabAuthenticationContext account;
    readonly LieKind lies;
    readonly bool races;
    readonly EvenDrive evenDrive;
    readonly TrailDrive trailDrive;
    readonly Random random = new(3);
    readonly OddFigures figures;
    readonly RecordHandlers<ILine> records = new();
    readonly Batch batch = new();
    readonly Outbox leaving = new();
    readonly NetworkWriter message = new();
    readonly Dictionary<uint, Thing> objects = [];
    readonly Dictionary<string, NetworkComponent[]> templates = [];
    ILine line = null!;
    int frame;
    int turn;
    bool isIn;
    bool haveOthersStarted;

    /// <summary>A shared object, as described by the server.</summary>
    public sealed class Thing
    {
        public required uint Id { get; init; }
        public required string Template { get; init; }
        public required NetworkComponent[] Parts { get; init; }
        public bool IsOwn { get; set; }
        public Vector3 Position { get; set; }
        public Vector3 Velocity { get; set; }
        public bool Moves => Parts.Any(static part => part is NetworkTransform);
    }

    /// <param name="road">Road of the others' race, which the client joins. If null, it meets them in the city.</param>
    public Liar(GameServerAddress server, PlayFabAuthenticationContext account, LieKind lies, RoadLine? road = null, int laps = 0)
    {
        this.server = server;
        this.account = account;
        this.lies = lies;
        races = road is not null;
        evenDrive = new(road);
        trailDrive = new(laps * road?.Length ?? 0f);
        figures = new(random);
        records.Set<ClientMatchMessage>((_, heard) => Take(heard));
        records.Set<OnlineGameSpawner.OpenWorldAssignMessage>((_, world) => Ask(ServerMatchOperation.JoinOpenWorld, world.matchId));
        records.Set<OnlineGameSpawner.OpenWorldCreateMessage>(
            (_, world) =>
            {
                Ask(ServerMatchOperation.CreateOpenWorld, world.matchId);
                Ask(ServerMatchOperation.StartOpenWorld);
            }
        );
        records.Set<MatchNetworkManager.CustomizeMessageForPlayer>(static (_, _) => { });
        Dial();
    }

    IEnumerable<Thing> Own => objects.Values.Where(static thing => thing.IsOwn);
    public IEnumerable<Thing> Others => objects.Values.Where(static thing => thing is { IsOwn: false, Moves: true });
    public int Messages { get; private set; }

    /// <summary>Kinds of commands and values that were sent for the client's own objects.</summary>
    public HashSet<string> Kinds { get; } = [];

    /// <summary>Whether the race has opened. Its start follows once the players are ready.</summary>
    public bool IsRaceOpen { get; private set; }

    public int Disconnections { get; private set; } = -1;

    void Dial()
    {
        Disconnections++;
        (isIn, line) = (false, SocketDialer.Dial(server));
        objects.Clear();
        leaving.Clear();
    }

    public void Frame()
    {
        if (!line.IsOpen)
            Dial();
        batch.Read(line.Receive(), new Dictionary<uint, NetworkIdentity>(), line, Hear);
        if (isIn)
        {
            frame++;
            haveOthersStarted |= IsRaceOpen && Others.Any(static thing => thing.Velocity.Length() > DrivingSpeed);
            figures.Places.Clear();
            figures.Places.AddRange(Others.Select(static thing => thing.Position));
            if (!Own.Any())
            {
                if (!races && frame % FramesOfEntering == 0)
                    Ask(ServerMatchOperation.RequestOpenWorld);
            }
            else if (frame % FramesOfPose == 0)
                foreach (var own in Own.Where(static thing => thing.Moves))
                    SendPose(own);
            else if (lies == LieKind.EvenDrive && frame % FramesOfFinish == 1)
                SendAll<OnlineRacer>(Own); // Reports again and again that the car has finished the race.
            else if (lies == LieKind.Interruption && trailDrive.HasReturned && frame % FramesOfFinish == 1)
                ClaimFinish();
            else if (lies is LieKind.None or LieKind.Interruption && races && frame % FramesOfReady == 1)
                SendAll<NetworkOnlineRaceManager>(objects.Values); // Reports that the client is ready.
            else if (lies == LieKind.OddValues && frame % FramesOfRequest == 1)
                Request();
            else if (lies == LieKind.OddValues)
                SendNextValue();
        }
        leaving.Flush(line);
    }

    void Hear(ILine from, NetworkReader heard)
    {
        switch ((MessageKind)heard.ReadByte())
        {
            case MessageKind.Welcome:
                Send(new MatchNetworkManager.AuthMessage { PlayFabId = account.PlayFabId, EntityToken = account.EntityToken });
                Begin(MessageKind.Ready);
                leaving.Add(message);
                break;
            case MessageKind.Record:
                records.Read(from, heard);
                break;
            case MessageKind.Spawn:
                var (id, isOwn, _) = (heard.ReadCompactUInt(), heard.ReadBool(), heard.ReadBool());
                var template = heard.ReadText() ?? "";
                _ = heard.ReadGuid();
                _ = heard.ReadBool();
                objects[id] = new()
                {
                    Id = id,
                    Template = template,
                    Parts = PartsOf(template),
                    IsOwn = isOwn,
                    Position = heard.ReadVector(),
                };
                figures.Objects.Add(id);
                break;
            case MessageKind.Role:
                if (objects.TryGetValue(heard.ReadCompactUInt(), out var changed))
                    changed.IsOwn = heard.ReadBool();
                break;
            case MessageKind.Remove:
                objects.Remove(heard.ReadCompactUInt());
                break;
            case MessageKind.Pose:
                if (!objects.TryGetValue(heard.ReadCompactUInt(), out var moving))
                    break;
                heard.ReadByte();
                var pose = TimedPose.Read(heard);
                moving.Position = pose.Position;
                moving.Velocity = pose.Velocity;
                ServerNow = pose.Time;
                break;
        }
    }

    double ServerNow { get; set; }

    NetworkComponent[] PartsOf(string template) =>
        templates.TryGetValue(template, out var known)
            ? known
            : templates[template] = Game
                .Current.Assets.Load<SceneObject>(template)!
                .GetComponentsInChildren<NetworkComponent>(includeInactive: true);

    void Take(ClientMatchMessage heard)
    {
        isIn = true;
        // Join a race as the last driver, so that it's full and starts.
        if (races)
            foreach (var race in heard.matchInfos ?? [])
                if (race.players == race.maxPlayers - 1)
                    Ask(ServerMatchOperation.JoinOnlineRace, race.matchId);
        if (heard.clientMatchOperation == ClientMatchOperation.Started)
            IsRaceOpen = true;
        // Ask for a car like any other client.
        if (lies != LieKind.Idle && heard.clientMatchOperation is ClientMatchOperation.Started or ClientMatchOperation.OpenWorld)
            Ask(ServerMatchOperation.SpawnCar);
        foreach (var player in heard.playerInfos ?? [])
            if (player.playfabId is { } other && !figures.PlayerIds.Contains(other))
                figures.PlayerIds.Add(other);
    }

    // ---- Sending ----

    void Begin(MessageKind kind)
    {
        message.Clear();
        message.Write((byte)kind);
        Messages++;
    }

    void Send<T>(T record)
        where T : struct, INetworkRecord
    {
        RecordHandlers<ILine>.Write(message, record);
        leaving.Add(message);
        Messages++;
    }

    void Ask(ServerMatchOperation operation, Guid match = default, string? text = null) =>
        Send(
            new ServerMatchMessage
            {
                serverMatchOperation = operation,
                matchId = match,
                roomName = text,
                carItemID = text,
            }
        );

    /// <summary>
    /// Sends the pose of one of the client's objects. With <see cref="LieKind.OddValues"/>, the pose claims to be inside another player, or
    /// sometimes anywhere, with absurd velocities. The victim changes every few seconds.
    /// </summary>
    void SendPose(Thing own)
    {
        if (lies == LieKind.None || lies is LieKind.EvenDrive or LieKind.Interruption && races && !haveOthersStarted)
        {
            Send(own, new(ServerNow, own.Position, Quaternion.Identity, Vector3.Zero, Vector3.Zero));
            return;
        }
        var others = Others.ToList();
        if (lies == LieKind.Interruption)
        {
            var pose = trailDrive.Move(ServerNow, others.MinBy(static other => other.Id), own.Position);
            if (!trailDrive.IsSilent(ServerNow))
                Send(own, pose);
            return;
        }
        if (lies == LieKind.EvenDrive)
        {
            var (at, velocity) = evenDrive.Move(ServerNow, others);
            Send(own, new(ServerNow, at, Quaternion.Identity, velocity, Vector3.Zero));
            return;
        }
        var victim = others.Count > 0 ? others[frame / FramesOfVictim % others.Count] : null;
        var position = victim is null || random.Next(20) == 0 ? figures.Place() : victim.Position;
        Send(
            own,
            new(
                random.Next(50) == 0 ? figures.Number() : ServerNow + 0.05,
                position,
                Quaternion.Identity,
                new((float)figures.Number(), (float)figures.Number(), 300f),
                new(0f, (float)figures.Number(), 0f)
            )
        );
    }

    void Send(Thing own, TimedPose pose)
    {
        Begin(MessageKind.Pose);
        message.WriteCompact(own.Id);
        message.Write((byte)Array.FindIndex(own.Parts, static part => part is NetworkTransform));
        pose.Write(message);
        leaving.AddLoose(message, line);
    }

    /// <summary>Claims that the client's car finished the race right after the start.</summary>
    void ClaimFinish()
    {
        var claim = NetworkPlan.Of(typeof(OnlineRacer)).Call(nameof(OnlineRacer.CmdCrossLine));
        foreach (var car in Own)
        {
            var index = Array.FindIndex(car.Parts, static part => part is OnlineRacer);
            if (index < 0)
                continue;
            Begin(MessageKind.Command);
            message.WriteCompact(car.Id);
            message.Write((byte)index);
            message.Write(claim.Number);
            message.Write(1f);
            leaving.Add(message);
        }
    }

    /// <summary>Sends the next command or value. Over time, every command and value of the objects gets its turn.</summary>
    void SendNextValue()
    {
        var isTrespassing = random.Next(OthersShare) == 0;
        var some = objects.Values.Where(thing => thing.IsOwn != isTrespassing).ToList();
        if (some.Count == 0)
            return;
        var messages = some.SelectMany(thing => thing.Parts.SelectMany((part, index) => MessagesOf(thing, part, index))).ToList();
        if (messages.Count > 0)
            messages[turn++ % messages.Count]();
    }

    /// <summary>Sends all commands and values that a client may send for this kind of component.</summary>
    void SendAll<T>(IEnumerable<Thing> things)
        where T : NetworkComponent
    {
        foreach (var thing in things)
            for (var i = 0; i < thing.Parts.Length; i++)
                if (thing.Parts[i] is T part)
                    foreach (var send in MessagesOf(thing, part, i))
                        send();
    }

    IEnumerable<Action> MessagesOf(Thing thing, NetworkComponent part, int index)
    {
        var plan = NetworkPlan.Of(part.GetType());
        foreach (var call in plan.Calls)
            if (call.IsCommand)
                yield return () =>
                {
                    Address(MessageKind.Command, call.Number);
                    message.Write(call.Number);
                    // Skip the first type argument, which is the component's own type.
                    foreach (var type in call.GetType().GetGenericArguments()[1..])
                        figures.Write(message, type);
                    leaving.Add(message);
                };
        for (var i = 0; i < plan.Values.Length; i++)
        {
            var (value, number) = (plan.Values[i], i);
            if (value.IsOwnerWritten)
                yield return () =>
                {
                    Address(MessageKind.Values, number);
                    message.WriteCompact(1ul << number);
                    figures.Write(message, value.GetType().GetGenericArguments()[1]);
                    leaving.Add(message);
                };
        }

        void Address(MessageKind kind, int number)
        {
            Begin(kind);
            message.WriteCompact(thing.Id);
            message.Write((byte)index);
            if (thing.IsOwn)
                Kinds.Add($"{part.GetType().Name} {kind} {number}");
        }
    }

    /// <summary>Sends a request to the match server. Never leaves a race, because nobody can join it again.</summary>
    void Request()
    {
        var operation = (ServerMatchOperation)(frame / FramesOfRequest % (Enum.GetValues<ServerMatchOperation>().Length + 1));
        switch (random.Next(8))
        {
            case 0:
                Send(new MatchNetworkManager.AuthMessage { PlayFabId = figures.Text(), EntityToken = account.EntityToken });
                break;
            case 1:
                Send(new MatchNetworkManager.CustomizeMessage { PlayFabId = figures.Text() });
                break;
            case 2:
                Begin(MessageKind.Time);
                message.Write(figures.Number());
                leaving.Add(message);
                break;
            case 3:
                Begin(MessageKind.WantsPlayer);
                leaving.Add(message);
                break;
            default:
                if (!races || operation is not (ServerMatchOperation.Leave or ServerMatchOperation.Cancel))
                    Ask(operation, Guid.NewGuid(), figures.Text());
                break;
        }
    }

    public void Dispose() => line.Close();
}
