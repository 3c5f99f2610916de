namespace NetworkTests;

public sealed class HostTests
{
    [Fact]
    public void It_starts_and_stops_at_once_and_again()
    {
        using var play = new NetworkGame();
        for (var round = 0; round < 3; round++)
        {
            play.Host.Diary.Clear();
            play.Host.StartServer();
            play.Host.StartHost();
            play.Host.StartHost();
            play.Frames(5);
            var thing = NetworkGame.Make("Car");
            play.Host.Server.Spawn(thing);
            Assert.Equal((uint)round + 1, thing.GetComponent<NetworkIdentity>()!.NetId);
            play.Frames(5);
            play.Host.StartServer();
            play.Host.StopServer();
            play.Host.StopHost();
            Assert.Equal(["start server", "start client", "connected", "ready", "stop client", "stop server"], play.Host.Diary);
            Assert.True(thing.IsDestroyed);
        }
    }

    [Fact]
    public void What_the_player_is_changes_hands_in_order()
    {
        using var play = new NetworkGame();
        play.Host.StartHost();
        play.Frames(5);
        var (walker, car) = (NetworkGame.Make("Walker"), NetworkGame.Make("Car"));
        var (diary, cars) = (walker.GetComponent<Thing>()!.Diary, car.GetComponent<Thing>()!);
        walker.SetActive(false); // An inactive object gets network calls, too.
        walker.GetComponent<Thing>()!.Title = "Ann";
        play.Host.Server.SetPlayer(play.Own, walker);
        play.Host.Server.Spawn(car);
        play.Frames(3);
        Assert.Equal(["server", "->Ann", "client", "authority", "player"], diary);
        Assert.Equal(["server", "client"], cars.Diary);
        Assert.False(cars.IsOwned);

        diary = walker.GetComponent<Thing>()!.Diary;
        cars.Diary = [];
        diary.Clear();
        cars.CmdKnock(walker.GetComponent<NetworkIdentity>(), 0.5f);
        cars.CmdRename("stolen");
        Assert.Empty(cars.Diary); // Commands never run inside the call.
        play.Frames(4);
        Assert.Equal(["Walker 0.5 by 0"], cars.Diary);
        Assert.Null(cars.Title);

        cars.Diary.Clear();
        play.Host.Server.SetPlayer(play.Own, car);
        play.Frames(3);
        Assert.Equal(["no server", "no player", "no authority", "no client"], diary);
        Assert.False(walker.IsDestroyed);
        Assert.Equal(["authority", "player"], cars.Diary);
        cars.CmdRename("mine");
        play.Frames(3);
        Assert.Equal("mine", cars.Title);
        play.Host.Server.Destroy(car);
        Assert.Equal(["->mine", "no player", "no authority", "no client", "no server"], cars.Diary.Skip(2));
    }

    [Fact]
    public void A_guest_has_copies_of_what_his_match_shows()
    {
        using var play = new NetworkGame();
        play.Host.StartHost();
        play.Frames(5);
        var match = Guid.NewGuid();
        var (car, hidden) = (NetworkGame.Make("Car"), NetworkGame.Make("Hidden"));
        (car.GetComponent<Thing>()!.Title, car.Transform.Position) = ("red", new(1f, 2f, 3f));
        foreach (var one in (SceneObject[])[car, hidden])
        {
            one.GetComponent<NetworkIdentity>()!.MatchId = match;
            play.Host.Server.Spawn(one);
        }
        hidden.GetComponent<NetworkIdentity>()!.MatchId = Guid.NewGuid();
        var guest = play.Join();
        Assert.Empty(guest.Client.Spawned);

        var connection = play.Host.Server.Connections[1];
        var player = NetworkGame.Make("Guest's");
        player.GetComponent<NetworkIdentity>()!.MatchId = match;
        play.Host.Server.SetPlayer(connection, player);
        play.Frames(3);
        Assert.Equal(2, guest.Client.Spawned.Count);
        var copy = guest.Client.Spawned[car.GetComponent<NetworkIdentity>()!.NetId].GetComponent<Thing>()!;
        Assert.Equal(["->red", "client"], copy.Diary);
        Assert.Equal(new(1f, 2f, 3f), copy.Transform.Position);

        car.GetComponent<Thing>()!.Title = "blue";
        var own = guest.Client.Spawned[player.GetComponent<NetworkIdentity>()!.NetId].GetComponent<Thing>()!;
        own.Speed = 30f;
        own.Title = "not his to write";
        play.Frames(3);
        Assert.Equal("red>blue", copy.Diary[^1]);
        Assert.Equal((30f, null), (player.GetComponent<Thing>()!.Speed, player.GetComponent<Thing>()!.Title));

        play.Host.Server.Destroy(car);
        guest.StopClient();
        play.Frames(3);
        Assert.True(copy.IsDestroyed);
        Assert.True(player.IsDestroyed);
        Assert.Equal("lost", play.Host.Diary[^1]);
    }

    /// <summary>A modified client may send any number, and other clients work with it.</summary>
    [Theory]
    [InlineData(float.PositiveInfinity, 0f)]
    [InlineData(float.NaN, 0f)]
    [InlineData(3e38f, 90f)]
    [InlineData(-100f, -90f)]
    [InlineData(30f, 30f)]
    public void Numbers_of_clients_stay_within_their_limits(float told, float taken)
    {
        using var play = new NetworkGame();
        play.Host.StartHost();
        var guest = play.Join();
        var car = NetworkGame.Make("Car");
        play.Host.Server.Spawn(car, play.Host.Server.Connections[1]);
        play.Frames(3);
        guest.Client.Spawned[car.GetComponent<NetworkIdentity>()!.NetId].GetComponent<Thing>()!.Speed = told;
        play.Frames(3);
        Assert.Equal(taken, car.GetComponent<Thing>()!.Speed);
    }

    [Fact]
    public void A_number_of_clients_without_limits_is_noticed_at_once() =>
        Assert.Contains(
            "any number",
            Assert.ThrowsAny<Exception>(static () => NetworkPlan.Of(typeof(Careless))).GetBaseException().Message
        );

    sealed class Careless : NetworkComponent
    {
        [Command]
        public void CmdMove(System.Numerics.Vector3 way) => ToServer(way);
    }

    /// <summary>A few such calls are normal, as an object may just have changed hands. A client that goes on would fill the log.</summary>
    [Fact]
    public void Who_orders_others_things_about_is_put_out()
    {
        using var play = new NetworkGame();
        play.Host.StartHost();
        play.Frames(5);
        var car = NetworkGame.Make("Car");
        play.Host.Server.Spawn(car);
        var guest = play.Join();
        play.Frames(5);
        var copy = guest.Client.Spawned[car.GetComponent<NetworkIdentity>()!.NetId].GetComponent<Thing>()!;
        for (var times = 0; times < 5; times++)
            copy.CmdRename("stolen");
        play.Frames(3);
        Assert.Equal(2, play.Host.Server.Connections.Count);
        for (var times = 0; times < 100; times++)
            copy.CmdRename("stolen");
        play.Frames(3);
        Assert.Single(play.Host.Server.Connections);
        Assert.Null(car.GetComponent<Thing>()!.Title);
    }
}
