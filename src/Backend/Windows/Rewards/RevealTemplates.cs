namespace Nimbo.UI;

public static class RevealTemplates
{
    public static RevealPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            RewardReveal = scenes.MakeWindowTemplate("Rewards won", RewardReveal.BuildPlain),
            Tile = scenes.MakeWindowTemplate("Reward won", RevealTile.Build),
        };
    }
}
