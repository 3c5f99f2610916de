using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Two players fight in the test yard, both controlled by the computer. The server runs with <c>--serve PORT --scene duel</c>, each
/// player's program with <c>--scene duel --game-server SETTING</c>. Each player's program counts what its own character does and what it
/// sees the other one do.
/// </summary>
static class DuelScene
{
    const string Template = "Trials/Duellist";
    const float DuelDistance = 10f;
    const float BesideWall = -16.5f;

    public static readonly SceneDefinition Definition = new("duel", Build);

    static void Build()
    {
        YardScene.BuildYard();
        GameManagers.PlaceSettings();
        new SceneObject(nameof(OnFootSignals)).AddComponent<OnFootSignals>();
        YardNetwork.Register(Template, isPlayer: true);
        var network = TrialNetwork.Place();
        network.SceneObject.AddComponent<Newcomers>(n =>
            (n.Network, n.Welcome) = (network, (player, number) =>
                network.Server.SetPlayer(
                    player,
                    SceneObject.Instantiate(
                        Game.Current.Assets.Load<SceneObject>(Template)!,
                        new((number % 2 - 0.5f) * DuelDistance, 0f, BesideWall),
                        Quaternion.Identity
                    )
                )
            )
        );
        var camera = WalkersView.Place();
        var duel = network.SceneObject.AddComponent<Duellist>(d => (d.Network, d.Camera) = (network, camera));
        Readout.Add(() => $"{duel.Own}\n{duel.Seen}");
    }
}
