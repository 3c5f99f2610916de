using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Everybody whom a mission brings: those who guard its building, those who come while the player is inside, and his friend or the money.
/// They live with the rooms that they stand in.
/// </summary>
public sealed class StoryPeople : Component
{
    const float RoomsSeconds = 20f;

    /// <summary>Metres from a car on the road to where one can walk, at the most.</summary>
    const float KerbDistance = 10f;

    /// <summary>With fewer friends in sight one of them calls for help.</summary>
    const int FewFriends = 1;

    /// <summary>By difficulty.</summary>
    [Authored]
    public StoryCrew[] Crews = [];

    /// <summary>In the frame of the building, whose place this object has.</summary>
    [Authored]
    public Waypoint[][] Rounds = [],
        WayOut = [];

    /// <summary>Addresses of what he comes for, and where it is.</summary>
    [Authored]
    public string Prize = "";
    public Vector3 PrizePlace;

    /// <summary>From the street to where he gets it, past every door.</summary>
    [Authored]
    public Vector3[] WayIn = [];
    public bool IsBank;

    [Runtime]
    Guid match;

    [Runtime]
    int difficulty;

    [Runtime]
    bool isInside;

    [Runtime]
    SceneObject? prize;

    [Runtime]
    List<SceneObject> cops = [];

    /// <summary>The people of the played mission; none where it has no building.</summary>
    public static StoryPeople? Current =>
        StoryModeManager.Instance.Alive()?.storyObjectPrefab.Alive()?.SceneObject.GetComponentInChildren<StoryPeople>();

    static StoryObjectPrefab.StoryClass? Mission => StoryModeManager.Instance.Alive()?.storyObjectPrefab.Alive()?.storyClass;

    protected override void OnEnabled()
    {
        Hear(IsBank ? Events.GamePlay.BankOfficeEntered : Events.GamePlay.PoliceOfficeEntered, Enter);
        Hear(IsBank ? Events.GamePlay.BankOfficeExit : Events.GamePlay.PoliceOfficeExit, Leave);
        Hear(Events.UIGamePlay.Story1FriendsUnlocked, BringSecondWave);
        Hear(Events.GamePlay.BaggTrigger, _ => BringSecondWave());
    }

    /// <summary>On the server, before the player sees the place. They stay switched off until their floor is there.</summary>
    public static async Task Bring(StoryObjectPrefab mission, SceneObject player, Guid match, int difficulty)
    {
        if (mission.SceneObject.GetComponentInChildren<StoryPeople>() is not { } people)
            return;
        (people.match, people.difficulty) = (match, difficulty);
        people.Hear(player.GetComponent<CharacterMotor>()!.FireStarted, people.FirstShot);
        mission.storyClass.copsTransformList = people.cops;
        var crew = people.Crews[difficulty];
        // One a frame: each is a whole body.
        foreach (var (who, round) in crew.Fighters.Zip(people.Spread(people.Rounds)))
        {
            people.Bring(who.Address, round);
            await Delay.NextFrame(people);
            if (!people)
                return;
        }
        people.prize = people.Make(people.Prize, people.Transform.TransformPoint(people.PrizePlace), 180f);
        mission.storyClass.friendsTransformList.Add(people.prize);
    }

    /// <summary>Each round once, in another order each time.</summary>
    Waypoint[][] Spread(Waypoint[][] rounds)
    {
        var order = (Waypoint[][])rounds.Clone();
        for (var i = order.Length - 1; i > 0; i--)
        {
            var other = Game.Random.Next(i + 1);
            (order[i], order[other]) = (order[other], order[i]);
        }
        return order;
    }

    SceneObject Bring(string address, Waypoint[] round)
    {
        Waypoint[] points = [.. round.Select(point => point with { Position = Transform.TransformPoint(point.Position) })];
        var figure = Make(address, points[0].Position, Game.Random.Next(-180, 180));
        figure.AddComponent<Waypoints>(w => w.Points = points);
        if (difficulty > 0 && figure.GetComponent<AIBackupCall>() is { } radio)
            (radio.Call, radio.FriendCount) = (new(SceneObject, nameof(OnCalledForHelp), PassCaller: true), FewFriends);
        cops.Add(figure);
        return figure;
    }

    SceneObject Make(string address, Vector3 place, float heading)
    {
        var made = SceneObject.Instantiate(
            Game.Current.Assets.Load<SceneObject>(address)!,
            place,
            Transform.Rotation * Rotations.FromEuler(0f, heading, 0f)
        );
        made.SetActive(false);
        made.GetComponent<NetworkIdentity>()!.MatchId = match;
        if (MatchNetworkManager.Instance.Alive() is { IsServerActive: true } network)
            network.Server.Spawn(made);
        return made;
    }

    [Runtime]
    bool hasShot;

    void FirstShot()
    {
        if (hasShot)
            return;
        hasShot = true;
        Events.UIGamePlay.FirstShootGun.Call();
    }

    /// <summary>Where the player's car waits, or will; none before he has what he came for.</summary>
    public static Vector3? FindCar() =>
        StoryModeManager.Instance is { IsDestroyed: false, Step: MissionStep.Freed or MissionStep.CarReady }
            ? Mission?.carPosition.Alive()?.Position
            : null;

    /// <summary>Whom the player has freed; none in a bank.</summary>
    public static SceneObject? FindFriend() =>
        StoryModeManager.Instance is { IsDestroyed: false, Step: MissionStep.Freed }
        && Mission is { design.Building: MissionBuilding.PoliceOffice } mission
            ? mission.friendsTransformList.FirstOrDefault().Alive()
            : null;

    /// <summary>Where the mission leads a walker next; none once he drives.</summary>
    public static Vector3? FindGoal(Actor walker)
    {
        if (FindCar() is { } car)
            return Navigation.FindNearest(car, KerbDistance, out var kerb) ? kerb : car;
        if (
            StoryModeManager.Instance is not { IsDestroyed: false, Step: MissionStep.Approach or MissionStep.Inside }
            || Current is not { } people
        )
            return null;
        for (var i = people.WayIn.Length - 1; i > 0; i--)
            if (people.Transform.TransformPoint(people.WayIn[i]) is var place && walker.CanMoveTo(place))
                return place;
        return people.Transform.TransformPoint(people.WayIn[0]);
    }

    // ---- They come and go with their rooms ----

    async void Enter()
    {
        isInside = true;
        if (!await Delay.Until(() => HasRooms || !isInside, RoomsSeconds, this) || !isInside)
            return;
        Switch(true);
    }

    bool HasRooms => GP_Environment.Instance.Alive()?.HasRooms(IsBank) ?? true;

    void Switch(bool on)
    {
        foreach (var one in cops)
            if (one)
                one.SetActive(on);
        if (prize && !IsTaken)
            prize.SetActive(on);
    }

    static bool IsTaken => StoryModeManager.Instance is { IsDestroyed: false, Step: >= MissionStep.Freed };

    void Leave()
    {
        isInside = false;
        Switch(false);
    }

    /// <summary>Those of the first wave stay where they are, and go with the building, too.</summary>
    async void BringSecondWave()
    {
        var crew = Crews[difficulty];
        foreach (var (who, round) in crew.Fighters.Take(crew.Later).Zip(Spread(WayOut)))
        {
            var figure = Bring(who.Address, round);
            figure.SetActive(isInside);
            await Delay.NextFrame(this);
            if (!this)
                return;
        }
    }

    /// <summary>Whoever is nearest and knows of nothing goes to look.</summary>
    public void OnCalledForHelp(SceneObject caller)
    {
        var (nearest, least) = (default(FighterBrain), float.MaxValue);
        foreach (var one in cops)
            if (
                one
                && one != caller
                && one.ActiveInHierarchy
                && one.GetComponent<FighterBrain>() is { IsAlerted: false, Actor.IsAlive: true } brain
                && Vector3.Distance(one.Transform.Position, caller.Transform.Position) is var distance
                && distance < least
            )
                (nearest, least) = (brain, distance);
        nearest?.Message("OnSpawn", caller);
    }

    protected override void OnDestroyed()
    {
        foreach (var one in Mission?.copsTransformList ?? [])
            Destroy(one);
        Destroy(prize);
    }
}
