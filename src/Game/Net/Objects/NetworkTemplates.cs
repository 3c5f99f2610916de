namespace ZarnStudios;

/// <summary>Templates of the objects that the server spawns in a match. Clients find them under the same addresses.</summary>
public static class NetworkTemplates
{
    public const string Player = "Network/Player";
    public const string Match = "Network/Match";
    const string Man = "Network/Man";
    const string Woman = "Network/Woman";
    const string Cars = "Network/Cars/";

    public static void Register(Game game)
    {
        Add(Player, static player => player.AddComponent<PlayerMatchData>());
        Add(Man, static man => MakeWalker(man, isWoman: false));
        Add(Woman, static woman => MakeWalker(woman, isWoman: true));
        Add(StoryFigures.Friend, StoryFigures.MakeFriend);
        Add(StoryFigures.Money, StoryFigures.MakeMoney);
        Add(Match, static match =>
        {
            match.AddComponent<MatchController>();
            match.AddComponent<NetworkOnlineRaceManager>();
        });
        foreach (var design in CarDesigns.All)
            game.Assets.Register(Cars + design.Id, () => CarTemplates.ForItem(design.Id)!);

        void Add(string address, Action<SceneObject> build) =>
            game.Assets.Register(address, () => game.Scenes.MakeTemplate(address[(address.LastIndexOf('/') + 1)..], template =>
                {
                    template.AddComponent<NetworkIdentity>(i => i.Template = address);
                    build(template);
                }));
    }

    public static string WalkerFor(DriverLook look) => look.IsWoman ? Woman : Man;

    static void MakeWalker(SceneObject figure, bool isWoman)
    {
        figure.AddComponent<PlayerMatchData>();
        figure.AddComponent<NetworkTransform>();
        var body = Body.Add(figure.Transform, isWoman);
        figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
        figure.AddComponent<ThirdPersonInput>(static hands => hands.Enabled = false);
        figure.AddComponent<MobileController>(static pads => pads.Enabled = false);
        Walkers.MakeCharacter(figure, body.Skeleton, side: 0, static motor =>
        {
            WalkersView.Tune(motor);
            motor.PlayerStartDelay = 0f;
        });
        // Lets AI characters follow the player.
        figure.AddComponent<AIFormation>();
        figure.AddComponent<NetworkRootMotion>();
        figure.AddComponent<Player>(p =>
            (p.playerMinimapArrow, p.otherMinimapArrow) = (
                MinimapArrow.Add(figure.Transform, isOwn: true),
                MinimapArrow.Add(figure.Transform, isOwn: false)
            )
        );
    }

    /// <summary>Adds everything that a drivable car needs to be shared over the network.</summary>
    public static void ShareCar(SceneObject car, string itemId)
    {
        car.AddComponent<NetworkIdentity>(i => i.Template = Cars + itemId);
        car.AddComponent<PlayerMatchData>();
        car.AddComponent<NetworkTransform>(static t => t.IsExtrapolated = true);
        car.AddComponent<NetworkCar>(c =>
        {
            (c.crashParticle, c.CrashAudioSource) = (CrashEffects.AddSparks(car.Transform), CrashEffects.AddScrape(car.Transform));
            c.DoorAudioSource = CrashEffects.AddDoor(car.Transform);
            (c.playerMinimapArrow, c.otherMinimapArrow) = (
                MinimapArrow.Add(car.Transform, isOwn: true),
                MinimapArrow.Add(car.Transform, isOwn: false)
            );
        });
        car.AddComponent<FollowTarget>();
        car.AddComponent<TankAuthority>();
        car.AddComponent<TankControllerReliable>();
        car.AddComponent<RaceCarProgress>();
        car.AddComponent<OnlineRacer>();
    }
}
