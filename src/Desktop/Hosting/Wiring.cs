using ZarnContent;
using ZarnEngine;

namespace ZarnDesktop;

/// <summary>Joins the parts of the game before the first scene: scenes, assets, services, script words.</summary>
static class Wiring
{
    public static void Connect(Game game, Launch launch)
    {
        AllScenes.Register(game);
    }
}
