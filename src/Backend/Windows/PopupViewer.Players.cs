namespace Nimbo.UI;

public partial class PopupViewer
{
    /// <summary>The card of another player; nothing for the player himself.</summary>
    /// <param name="from">Where he was pressed: once that is closed, the card doesn't come any more.</param>
    public void ShowUserInfo(string profileID, Component? from = null)
    {
        var profile = NimboModule.Get<NimboProfileModule>();
        if (profileID == "" || profileID == profile.ProfileID)
            return;
        profile.GetProfileDetail(new() { ProfileID = profileID, Constraints = NimboProfileConstraints.Default() }, answer =>
        {
            if (from is { IsActiveAndEnabled: false })
                return;
            if (answer.IsSuccess)
                Show<UserInfoForm>(Templates.UserInfoForm).Display(answer);
            else
                ShowFabError(answer.Error!);
        });
    }

    /// <summary>The card of a clan; nothing for an empty id.</summary>
    public void ShowClanInfo(string clanID)
    {
        if (clanID == "")
            return;
        NimboModule
            .Get<NimboClanModule>()
            .GetClanEntity(clanID, NimboClanConstraints.Full(), answer =>
            {
                if (!answer.IsSuccess)
                {
                    ShowFabError(answer.Error!);
                    return;
                }
                if (answer.ClanEntity is not { } clan)
                    return;
                var card = Show<ClanInfoForm>(Templates.ClanInfoForm);
                // Who has joined wants to see his clan, which opens beneath.
                card.OnJoin = card.Close;
                card.Display(clan);
            });
    }
}
