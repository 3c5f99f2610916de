namespace Nimbo.UI;

public partial class PopupViewer
{
    /// <summary>Opens the card of another player. Does nothing for the player's own ID or an empty one.</summary>
    /// <param name="from">
    /// The component that was pressed. The card isn't opened if this component is hidden when the response arrives.
    /// </param>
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

    /// <summary>Opens the card of a clan. Does nothing for an empty ID.</summary>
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
                // After joining, close the card to reveal the clan's page beneath it.
                card.OnJoin = card.Close;
                card.Display(clan);
            });
    }
}
