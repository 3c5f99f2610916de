using Nimbo;
using Nimbo.UI;

namespace ZarnTrials;

/// <summary>Gives free experience to the player and the clan, which only this demo allows.</summary>
sealed class ExampleExecuter : Component
{
    [Authored]
    public string LobbyScene = "";

    [Authored]
    public InputField ExpInput = null!;

    [Authored]
    public InputField ClanExpInput = null!;

    [Runtime]
    public NimboProfileModule Profile { get; private set; } = null!;

    [Runtime]
    public NimboClanModule Clan { get; private set; } = null!;

    protected override void OnStart() => (Profile, Clan) = (NimboModule.Get<NimboProfileModule>(), NimboModule.Get<NimboClanModule>());

    public void BackToLobby() => Game.Current.Scenes.LoadAsync(LobbyScene);

    public void AddExpPoints()
    {
        if (int.TryParse(ExpInput.Text, out var amount))
            Profile.AddExpirienceToProfile(amount, Tell);
    }

    public void AddClanExpPoints()
    {
        if (int.TryParse(ClanExpInput.Text, out var amount))
            Clan.AddExpirienceToClan(Profile.ClanID, amount, Tell);
    }

    static void Tell(NimboBaseResult answer)
    {
        if (answer.IsSuccess)
            new PopupViewer().ShowSimplePopup(new("Success", "You are successful add exp points"));
        else
            new PopupViewer().ShowFabError(answer.Error!);
    }
}
