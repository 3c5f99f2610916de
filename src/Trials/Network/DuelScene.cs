using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Two players who come to it by <c>--game-server</c> fight in the yard (<c>--serve PORT --scene duel</c>). The computer holds their
/// guns; each counts what he does himself and what he sees the other do.
/// </summary>
static class DuelScene
{
    const string Template = "Trials/Duellist";
    const float Apart = 10f,
        BesideWall = -16.5f;

    public static readonly SceneDefinition Definition = new("duel", Build);

    static void Build()
    {
        YardScene.BuildYard();
        GameManagers.PlaceSettings();
        new SceneObject(nameof(FootNews)).AddComponent<FootNews>();
        YardNetwork.Register(Template, isPlayer: true);
        var network = TrialNetwork.Place();
        network.SceneObject.AddComponent<Newcomers>(n =>
            (n.Network, n.Welcome) = (network, (player, number) =>
                network.Server.SetPlayer(
                    player,
                    SceneObject.Instantiate(
                        Game.Current.Assets.Load<SceneObject>(Template)!,
                        new((number % 2 - 0.5f) * Apart, 0f, BesideWall),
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
