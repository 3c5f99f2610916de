using ZarnContent;
using ZarnEngine;
using ZarnServices;

namespace ZarnDesktop;

/// <summary>Joins the parts of the game before the first scene: scenes, assets, services, script words.</summary>
static class Wiring
{
    public static void Connect(Game game, Launch launch)
    {
        LocalOutside.Provide(game);
        AllAssets.Register(game);
        AllScenes.Register(game);
    }
}
