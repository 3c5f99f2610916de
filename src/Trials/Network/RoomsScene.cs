using Nimbo;

namespace ZarnTrials;

/// <summary>The rooms of a game server (<c>--game-server</c>): open one, join one, wait for an online race.</summary>
static class RoomsScene
{
    public static readonly SceneDefinition Definition = new("rooms", Build);

    static void Build()
    {
        GameManagers.PlaceSettings();
        new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>(static c =>
            (c.Background, c.BackgroundColor) = (CameraBackground.Color, Palette.BackLow));
        var holder = new SceneObject("Network");
        var matches = holder.AddComponent<OnlineGameSpawner>();
        var network = holder.AddComponent<MatchNetworkManager>(m => m.onlineGameSpawner = matches);
        holder.AddComponent<Entry>(e => e.Network = network);

        var canvas = Kit.Canvas("Interface");
        RoomPages.Add(canvas, matches);
        Kit.Button(canvas, "Online race", icon: Icons.Flag).Sized(420f, 104f).At(1f, 0f, -Sizes.Edge, Sizes.Edge)
            .Calls(() => matches.RequestCreateRaceMatch(AllRaces.Online[0].raceName, default));
        ServerStatus.Add(canvas);
        var figures = Game.Current.Figures;
        figures.Offer("members", holder, () => matches.roomPlayers.Length);
        figures.Offer("startsIn", holder, () => matches.remainingSeconds);
    }

    sealed class Entry : Component
    {
        [Authored] public MatchNetworkManager Network = null!;

        protected override void OnStart() => NimboModule.Get<NimboAuthModule>().LoginWithDevice(answer =>
        {
            if (answer.IsSuccess) PlayFabClientAPI.GetAccountInfo(new(), Connect, static _ => { });
        });

        void Connect(GetAccountInfoResult account)
        {
            Game.Current.Preferences.SetString("PlayFabId", account.AccountInfo!.PlayFabId);
            Network.StartClient();
        }
    }
}
