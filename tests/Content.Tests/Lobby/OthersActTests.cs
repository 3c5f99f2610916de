using Nimbo;
using Nimbo.UI;

namespace ContentTests;

/// <summary>Other players act while the player looks at a page that shows them.</summary>
public sealed class OthersActTests : IDisposable
{
    readonly SignInGame game = new();
    readonly OtherPlayer other;

    public OthersActTests()
    {
        Assert.True(game.Until(() => game.IsInGarage && game.IsGarageReady, 60f));
        game.Seconds(0.5f);
        other = new("Other");
    }

    public void Dispose() => game.Dispose();

    static string Message => SceneObject.FindFirst<SimplePopup>()!.Body.Text;

    void Click(string widget)
    {
        game.Click(widget);
        game.Seconds(0.5f);
    }

    [Fact]
    public void The_card_of_a_clan_that_has_closed_offers_to_ask()
    {
        var clan = other.FoundClan("Late Brakers");
        new PopupViewer().ShowClanInfo(clan);
        game.Seconds(0.5f);
        other.Do("UpdateClanVisibility", new FunctionUpdateClanMetaDataRequest { ClanID = clan, Visibility = ClanVisibility.BY_REQUEST });
        Click("Join");
        Click("Message(Clone)/Veil/Window/Buttons/OK");
        Assert.False(game.CanClick("Join"));
        Click("Ask to join");
        Assert.Equal("Request sent to the clan", Message);
    }

    [Fact]
    public void Two_players_who_ask_each_other_read_that_they_are_friends()
    {
        new PopupViewer().ShowUserInfo(other.Id);
        game.Seconds(0.5f);
        other.Do("SendFriendRequest", new FunctionFriendsRequest { FriendProfileID = SignInGame.Profile.ProfileID });
        Click("Add friend");
        Assert.Equal("You're friends now.", Message);
        Click("Message(Clone)/Veil/Window/Buttons/OK");
        Assert.True(game.CanClick("Remove friend"));
    }

    /// <summary>The rows move up when a member leaves. A click that was meant for that member must not remove the next one.</summary>
    [Fact]
    public void A_click_just_after_a_member_has_left_removes_nobody()
    {
        var last = new OtherPlayer("Last");
        var isFounded = false;
        NimboModule
            .Get<NimboClanModule>()
            .CreateClan(new() { DisplayName = "Late Brakers", Description = "Bring a helmet." }, _ => isFounded = true);
        Assert.True(game.Until(() => isFounded, 2f));
        var clan = new FunctionClanRequest { ClanID = SignInGame.Profile.ClanID };
        other.Do("JoinToClan", clan);
        game.Game.Clock.Shift += TimeSpan.FromSeconds(1);
        last.Do("JoinToClan", clan);
        Click("People/Clan");
        Click("MEMBERS");
        var row = SceneObject.FindAll<ClanMemberUI>().Single(row => row.ProfileID == other.Id);
        other.Do("LeaveClan", clan);
        Assert.True(game.Until(() => row.ProfileID == last.Id, 6f));

        Click("Remove");
        Assert.False(game.CanClick("Question(Clone)/Veil/Window/Buttons/Yes"));
        Click("Remove");
        Assert.Contains(row.DisplayName.Text, SceneObject.FindFirst<YesNoPopup>()!.Body.Text);
        Click("Question(Clone)/Veil/Window/Buttons/Yes");
        Assert.Single(SceneObject.FindAll<ClanMemberUI>(), static one => one.IsActiveAndEnabled);
    }
}
