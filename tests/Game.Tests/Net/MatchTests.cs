using System.Numerics;
using ZarnNetwork;

namespace GameTests.Net;

public sealed class MatchTests : IDisposable
{
    readonly SteppedClock clock = new(new(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc));
    readonly TestGame play;
    readonly List<Guest> guests = [];
    readonly string[] roads = ["Harbour", "Pass", "Quarry"];

    public MatchTests()
    {
        play = new(
            options: new()
            {
                DataFolder = "",
                IsStepped = true,
                Clock = clock,
            }
        );
        NetworkTemplates.Register(play.Game);
        FrameworkGame.Add<PrefManager>();
        FrameworkGame.Add<OnlineRaceManager>().onlineRaceClassList =
        [
            .. roads.Select(static road => new OnlineRaceManager.OnlineRaceClass { raceName = road }),
        ];
        var holder = new SceneObject("Network");
        var matches = holder.AddComponent<OnlineGameSpawner>();
        var network = holder.AddComponent<MatchNetworkManager>(m => m.onlineGameSpawner = matches);
        network.Prove = static player => Task.FromResult(player.EntityToken == player.PlayFabId ? player.PlayFabId : null);
        network.StartServer();
    }

    public void Dispose() => play.Dispose();

    Guest Come(string name)
    {
        var guest = new Guest(name);
        guests.Add(guest);
        Pass();
        return guest;
    }

    void Pass(float seconds = 0.1f)
    {
        for (; seconds > 0f; seconds -= TestGame.FrameSeconds)
        {
            clock.Advance(TimeSpan.FromSeconds(TestGame.FrameSeconds));
            foreach (var guest in guests)
                guest.Client.Read();
            foreach (var guest in guests)
                guest.Client.Write();
            play.Frame();
        }
    }

    [Fact]
    public void Rooms_fill_up_and_empty()
    {
        var (ann, ben) = (Come("ann"), Come("ben"));
        ann.Ask(ServerMatchOperation.Create, text: "Evening drive");
        ann.Ask(ServerMatchOperation.Create, text: "Another");
        Pass();
        Assert.Equal(["Evening drive 1/4"], ben.List.Select(r => $"{r.matchName} {r.players}/{r.maxPlayers}"));
        Assert.Equal("ann", Assert.Single(ben.Heard[ClientMatchOperation.List].playerInfos!).playerName);
        var room = ben.List[0].matchId;

        ben.Ask(ServerMatchOperation.Join, Guid.NewGuid());
        ben.Ask(ServerMatchOperation.Join, room);
        foreach (var name in (string[])["cem", "dan", "eve"])
            Come(name).Ask(ServerMatchOperation.Join, room);
        Pass();
        var eve = guests[^1];
        Assert.Equal(4, eve.List[0].players);
        Assert.False(eve.Heard.ContainsKey(ClientMatchOperation.OpenWorld));
        Assert.Equal(["0 ann", "1 ben", "2 cem", "3 dan"], ann.Room);
        Assert.True(ben.Heard.ContainsKey(ClientMatchOperation.OpenWorld));

        ben.Ask(ServerMatchOperation.Cancel); // Ignored: it's ann's room.
        guests[2].Vanish();
        ben.Ask(ServerMatchOperation.Leave);
        Pass();
        Assert.Equal(["0 ann", "1 dan"], ann.Room);
        Assert.Equal(2, eve.List[0].players);
        ben.Ask(ServerMatchOperation.Create); // After leaving, ben may open a room.
        Pass();
        Assert.Matches("^Room[0-9]{3,4}$", eve.List[1].matchName);

        ann.Ask(ServerMatchOperation.Leave);
        Pass();
        Assert.Equal("ann", guests[3].Heard[ClientMatchOperation.Departed].playerInfos![0].playerName); // The room's owner.
        foreach (var guest in guests)
            guest.Ask(ServerMatchOperation.Leave);
        Pass();
        Assert.Empty(eve.List);
        Assert.Empty(MatchNetworkManager.Instance!.Server.Spawned);
    }

    [Theory]
    [InlineData(ServerMatchOperation.Leave), InlineData(ServerMatchOperation.Cancel)]
    public void All_guests_hear_once_whose_room_has_ended(ServerMatchOperation operation)
    {
        var ann = Come("ann");
        ann.Ask(ServerMatchOperation.Create);
        Pass();
        foreach (var name in (string[])["ben", "cem", "dan"])
            Come(name);
        foreach (var guest in guests.Skip(1))
            guest.Ask(ServerMatchOperation.Join, guest.List[0].matchId);
        Pass();
        ann.Ask(operation);
        Pass();
        Assert.All(guests.Skip(1), static guest => Assert.Equal(["ann"], guest.LeftFor));
        Assert.Equal([null], ann.LeftFor);
    }

    [Fact]
    public void An_online_race_starts_for_all_when_its_time_is_up()
    {
        var (ann, ben) = (Come("ann"), Come("ben"));
        ann.Ask(ServerMatchOperation.CreateOnlineRace, text: "Harbour");
        Pass(15.1f);
        ben.Ask(ServerMatchOperation.CreateOnlineRace, text: "Harbour");
        Pass();
        Assert.Equal(26, ben.Heard[ClientMatchOperation.JoinedOnlineRace].remainingTime);
        ben.Ask(ServerMatchOperation.Ready);
        Pass();
        Assert.All(ann.Heard[ClientMatchOperation.UpdateRoom].playerInfos!, player => Assert.True(player.ready));
        Pass(24f);
        Assert.False(ann.Heard.ContainsKey(ClientMatchOperation.Started));
        Pass(2f);
        Assert.All(guests, guest => Assert.True(guest.Heard.ContainsKey(ClientMatchOperation.Started)));
        var cem = Come("cem");
        Assert.Empty(cem.List);

        // With nobody else around, the wait is short. A player who chooses another road gets a separate race.
        cem.Ask(ServerMatchOperation.CreateOnlineRace, text: "Pass");
        Pass();
        Come("dan").Ask(ServerMatchOperation.CreateOnlineRace, text: "Quarry");
        Pass(20f);
        Assert.True(cem.Heard.ContainsKey(ClientMatchOperation.Started));
        Assert.False(guests[^1].Heard.ContainsKey(ClientMatchOperation.JoinedOnlineRace));
    }

    [Fact]
    public void Who_waits_for_a_race_may_go_to_another_until_it_begins()
    {
        var (ann, ben, cem) = (Come("ann"), Come("ben"), Come("cem"));
        ann.Ask(ServerMatchOperation.CreateOnlineRace, text: "Harbour");
        ben.Ask(ServerMatchOperation.CreateOnlineRace, text: "Pass");
        Pass();
        var pass = ann.List.Single(static race => race.matchName == "Pass").matchId;
        ann.Ask(ServerMatchOperation.JoinOnlineRace, pass);
        Pass();
        Assert.Equal(["0 ben", "1 ann"], ann.Room);
        Assert.Single(cem.List);
        ben.Ask(ServerMatchOperation.StartOnlineRace);
        cem.Ask(ServerMatchOperation.CreateOnlineRace, text: "Quarry");
        Pass();
        ann.Ask(ServerMatchOperation.JoinOnlineRace, cem.List[0].matchId);
        Pass();
        Assert.Equal(1, cem.List[0].players);

        // A player who arrives after the start is told so.
        var dan = Come("dan");
        dan.Ask(ServerMatchOperation.JoinOnlineRace, pass);
        Pass();
        Assert.True(dan.Heard.ContainsKey(ClientMatchOperation.Cancelled));
    }

    /// <summary>Whatever fails at the start of the drive.</summary>
    [Fact]
    public void Whose_drive_cant_begin_is_sent_back_and_nobody_else()
    {
        var (ann, ben) = (Come("ann"), Come("ben"));
        ann.Ask(ServerMatchOperation.CreateOnlineRace, text: "Pass"); // Its template is missing.
        ann.Ask(ServerMatchOperation.StartOnlineRace);
        ann.Ask(ServerMatchOperation.SpawnCar);
        ben.Ask(ServerMatchOperation.Create);
        Pass();
        Assert.Contains("Pass", Assert.Single(play.Errors));
        play.Errors.Clear();
        Assert.True(ann.Heard.ContainsKey(ClientMatchOperation.Departed));
        Assert.Single(ann.List);
    }

    /// <summary>Each race is announced to everybody in the lobby.</summary>
    [Fact]
    public void Nobody_races_on_a_road_that_there_isnt()
    {
        var (ann, ben) = (Come("ann"), Come("ben"));
        ann.Ask(ServerMatchOperation.CreateOnlineRace, text: new string('x', 60_000));
        Pass();
        Assert.Empty(ben.List);
        Assert.True(ann.Heard.ContainsKey(ClientMatchOperation.Cancelled));
    }

    /// <summary>
    /// The player's own game reports the finish. The server has seen in which quarters of the road the car was, over two laps. In between,
    /// the car sends nothing.
    /// </summary>
    [Theory]
    [InlineData("0", false)]
    [InlineData("0123012", false)]
    [InlineData("012301230", true)]
    [InlineData("012303123230", true)] // A quarter without a connection, and one reset.
    [InlineData("020202020202", false)] // The reported position jumps back and forth.
    public void Who_is_at_the_finish_has_driven_there_and_no_sooner_than_one_can(string quarters, bool arrives)
    {
        const string template = "Car in a race";
        const float side = 800f;
        var road = OnlineRaceManager.Find("Harbour")!;
        road.leastSeconds = 20f;
        road.racePrefab = new SceneObject("Race").AddComponent<RacePrefab>();
        road.racePrefab.raceClass.lapCount = 2;
        road.racePrefab.raceClass.aiPath = road.racePrefab.SceneObject.AddComponent<Rigwork.AI.VehicleAIPath>();
        Vector3[] corners = [new(0f, 0f, 0f), new(0f, 0f, side), new(side, 0f, side), new(side, 0f, 0f)];
        road.racePrefab.raceClass.aiPath.SetCurves(
            [.. corners.Select((corner, i) => new Rigwork.AI.BezierCurve(corner, corner, corners[(i + 1) % 4], corners[(i + 1) % 4], 10f))],
            isLooped: true
        );
        play.Game.Assets.Register(template, static () => Game.Current.Scenes.MakeTemplate(template, static car =>
            {
                car.AddComponent<NetworkIdentity>(i => i.Template = template);
                car.AddComponent<OnlineRacer>();
                car.AddComponent<NetworkTransform>(static t => t.IsLed = true);
            }));
        var ann = Come("ann");
        ann.Ask(ServerMatchOperation.CreateOnlineRace, text: "Harbour");
        ann.Ask(ServerMatchOperation.StartOnlineRace);
        Pass(0.2f);
        var server = MatchNetworkManager.Instance!.Server;
        var race = server
            .Spawned.Values.Select(static one => one.GetComponent<NetworkOnlineRaceManager>())
            .OfType<NetworkOnlineRaceManager>()
            .Single();
        var car = SceneObject.Instantiate(play.Game.Assets.Load<SceneObject>(template)!);
        var identity = car.GetComponent<NetworkIdentity>()!;
        identity.MatchId = race.Identity.MatchId;
        server.Spawn(car, server.Connections[0]);
        race.Join(car.GetComponent<OnlineRacer>()!);
        for (var waited = 0; race.startsAt == 0.0 && waited < 60; waited++)
            Pass(1f); // Nobody else gets ready.
        Pass(10f);
        Cross();
        Assert.Null(race.arrivals);
        var driven = ann.Client.Spawned[identity.NetId].GetComponent<NetworkTransform>()!;
        foreach (var quarter in quarters)
        {
            driven.Enabled = false;
            Pass(arrives ? 10f : 4f);
            driven.Transform.Position = (corners[quarter - '0'] + corners[(quarter - '0' + 1) % 4]) / 2f;
            driven.Enabled = true;
            Pass(0.2f);
        }
        Cross();
        Assert.Equal(arrives ? [identity.NetId] : [], (race.arrivals ?? []).Select(static one => one.netId));

        void Cross()
        {
            ann.Client.Spawned[identity.NetId].GetComponent<OnlineRacer>()!.CmdCrossLine(5f);
            Pass(4f);
        }
    }

    [Fact]
    public void The_open_world_takes_four_to_an_instance_and_lets_them_talk()
    {
        for (var i = 0; i < 5; i++)
            Come("p" + i).Ask(ServerMatchOperation.RequestOpenWorld);
        Pass();
        Assert.Equal([true, false, false, false, true], guests.Select(g => g.HasOpened));
        Assert.Equal(4, guests.Count(g => g.World == guests[0].World));
        guests[1].Ask(ServerMatchOperation.ChatMessage, text: "hello");
        Pass();
        var heard = guests[0].Heard[ClientMatchOperation.ChatMessage];
        Assert.Equal(("p1", "hello"), (heard.playerInfos![0].playerName, heard.message));
        Assert.True(guests[1].Heard.ContainsKey(ClientMatchOperation.ChatMessage));
        Assert.False(guests[4].Heard.ContainsKey(ClientMatchOperation.ChatMessage));

        // A player who floods the chat is told so. The others get only ten lines in half a minute.
        var heardBefore = guests[0].HeardCount;
        for (var i = 0; i < 40; i++)
        {
            guests[1].Ask(ServerMatchOperation.ChatMessage, text: "buy");
            Pass(0.5f);
        }
        Assert.Equal(heardBefore + 9, guests[0].HeardCount);
        Assert.Contains("faster than others can read", guests[1].Heard[ClientMatchOperation.ChatMessage].message);
        Pass(31f);
        guests[1].Ask(ServerMatchOperation.ChatMessage, text: "sorry");
        Pass();
        Assert.Equal("sorry", guests[0].Heard[ClientMatchOperation.ChatMessage].message);
    }

    [Fact]
    public void Who_only_says_who_he_is_is_turned_away()
    {
        var thief = new Guest("ann", token: "stolen?");
        guests.Add(thief);
        Pass();
        Assert.Empty(MatchNetworkManager.Instance!.Server.Connections);
        Assert.Empty(thief.Heard);
    }

    [Fact]
    public void Who_floods_a_room_is_put_out_and_not_his_neighbours()
    {
        var (ann, ben) = (Come("ann"), Come("ben"));
        ann.Ask(ServerMatchOperation.Create);
        Pass();
        ben.Ask(ServerMatchOperation.Join, ben.List[0].matchId);
        Pass();
        var heard = ann.HeardCount;
        for (var i = 0; i < 20; i++)
            ben.Ask(ServerMatchOperation.Ready);
        Pass();
        Assert.Equal(heard + 1, ann.HeardCount);
        for (var i = 0; i < 5000; i++)
            ben.Ask(ServerMatchOperation.Ready);
        Pass();
        Assert.Equal(["0 ann"], ann.Room);
        Assert.Single(MatchNetworkManager.Instance!.Server.Connections);
    }

    [Fact]
    public void Who_asks_twice_is_there_once()
    {
        var ann = Come("ann");
        ann.Ask(ServerMatchOperation.RequestOpenWorld);
        Pass();
        for (var i = 0; i < 5; i++)
        {
            ann.Ask(ServerMatchOperation.CreateOpenWorld, ann.World);
            ann.Ask(ServerMatchOperation.StartOpenWorld);
            ann.Ask(ServerMatchOperation.JoinOpenWorld, ann.World);
            ann.Client.AskForPlayer();
        }
        Pass();
        var shared = MatchNetworkManager.Instance!.Server.Spawned.Values;
        Assert.Single(shared, one => one.GetComponent<MatchController>());
        Assert.Single(shared, one => one.GetComponent<PlayerMatchData>());
    }

    /// <summary>The account's own name counts, whatever the client sends. The proof is checked only once.</summary>
    [Fact]
    public void A_proof_that_takes_its_time_is_accepted_once()
    {
        var network = MatchNetworkManager.Instance!;
        var (proof, asked) = (new TaskCompletionSource<string?>(), 0);
        network.Prove = _ =>
        {
            asked++;
            return proof.Task;
        };
        var ann = Come("ann");
        for (var i = 0; i < 5; i++)
            ann.Client.Send(new MatchNetworkManager.AuthMessage { PlayFabId = "ann", playerName = "The Boss" });
        Pass();
        proof.SetResult("Ayla");
        Pass();
        Assert.Equal((1, "Ayla"), (asked, Assert.Single(network.playfabIDMatch).playerName));
    }

    /// <summary>Also players who join later. Of each kind of item, only the last one counts.</summary>
    [Fact]
    public void Players_see_what_a_car_of_another_machine_wears()
    {
        const string template = "Car to see";
        play.Game.Assets.Register(template, static () => Game.Current.Scenes.MakeTemplate(template, static car =>
            {
                car.AddComponent<NetworkIdentity>(i => i.Template = template);
                car.AddComponent<CarProperties>(static c => c._carData.itemID = "car16");
                car.AddComponent<FollowTarget>();
            }));
        var car = SceneObject.Instantiate(play.Game.Assets.Load<SceneObject>(template)!);
        MatchNetworkManager.Instance!.Server.Spawn(car);
        var netId = car.GetComponent<NetworkIdentity>()!.NetId;
        foreach (var item in (string[])["bd_clr_1_car16", "rim_2_car16", "bd_clr_3_car16"])
            Events.UILobby.CustomizeItemButtonClicked.Call(item, "car16", Guid.Empty, netId);
        Events.UILobby.CustomizeItemButtonClicked.Call("hd_1_car16", "car16", Guid.Empty, 0); // A car in the garage.

        var putOn = new List<string>();
        Events.UILobby.CustomizeItemButtonClicked += Note;
        try
        {
            Come("ann");
        }
        finally
        {
            Events.UILobby.CustomizeItemButtonClicked -= Note;
        }
        Assert.Equal(["rim_2_car16 on car16", "bd_clr_3_car16 on car16"], putOn);

        void Note(string item, string on, Guid match, uint net)
        {
            if (net == netId)
                putOn.Add($"{item} on {on}");
        }
    }
}
