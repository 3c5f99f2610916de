namespace ZarnContent;

/// <summary>Registers everything that the game finds by a path, an address, or a label.</summary>
public static class AllAssets
{
    public static void Register(Game game)
    {
        TextTables.Register(game.Assets);
        PhotographFiles.Register(game.Assets);
        LightSets.Register(game.Assets);
        VehicleContent.Register(game);
        BackendSettings.Register(game.Assets);
        NetworkTemplates.Register(game);
        GarageCars.Register(game.Assets);
        GameWorld.Register(game.Assets);
        AllRaces.Register(game.Assets);
        AllParking.Register(game.Assets);
        AllMissions.Register(game.Assets);
        GraphFiles.Register(game.Assets);
        AllFighters.Register(game);
        game.Assets.Register(nameof(LogLayerSO), () => new LogLayerSO());
    }
}
