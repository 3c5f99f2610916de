namespace ZarnStudios;

/// <summary>What the server brings into a match, by the addresses under which clients find the same.</summary>
public static class NetworkTemplates
{
    public const string Player = "Network/Player", Match = "Network/Match";
    const string Cars = "Network/Cars/";

    public static void Register(Game game)
    {
        Add(Player, static player => player.AddComponent<PlayerMatchData>());
        Add(Match, static match => match.AddComponent<MatchController>());
        foreach (var design in CarDesigns.All) game.Assets.Register(Cars + design.Id, () => CarTemplates.ForItem(design.Id)!);

        void Add(string address, Action<SceneObject> build) => game.Assets.Register(address, () =>
            game.Scenes.MakeTemplate(address[(address.LastIndexOf('/') + 1)..], template =>
            {
                template.AddComponent<NetworkIdentity>(i => i.Template = address);
                build(template);
            }));
    }

    /// <summary>Makes a car that drives one that can be shared.</summary>
    public static void ShareCar(SceneObject car, string itemId)
    {
        car.AddComponent<NetworkIdentity>(i => i.Template = Cars + itemId);
        car.AddComponent<PlayerMatchData>();
        car.AddComponent<NetworkTransform>();
        car.AddComponent<NetworkCar>(c =>
        {
            (c.crashParticle, c.CrashAudioSource) = (CrashEffects.AddSparks(car.Transform), CrashEffects.AddScrape(car.Transform));
            (c.playerMinimapArrow, c.otherMinimapArrow) =
                (MinimapArrow.Add(car.Transform, isOwn: true), MinimapArrow.Add(car.Transform, isOwn: false));
        });
        car.AddComponent<FollowTarget>();
        car.AddComponent<TankAuthority>();
        car.AddComponent<TankControllerReliable>();
        car.AddComponent<RaceCarProgress>();
    }
}
