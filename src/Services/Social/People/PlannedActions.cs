using Nimbo;
using ZarnEngine;

namespace ZarnServices;

/// <summary>Actions of simulated players, carried out when they are due.</summary>
static class PlannedActions
{
    // Names of the actions in the plans.
    public const string Talk = "talk";
    public const string Say = "say";
    public const string TakeGift = "takegift";
    public const string Befriend = "befriend";
    public const string AnswerFriend = "answerfriend";
    public const string Write = "write";
    public const string InviteToClan = "invitetoclan";
    public const string AnswerInvitation = "answerinvitation";
    public const string JoinClan = "joinclan";
    public const string AnswerRequest = "answerrequest";
    public const string Play = "play";

    static readonly Dictionary<string, Action<PlayerCall, Plan, DateTime>> all = new()
    {
        [Talk] = (call, plan, _) => SimulatedTalks.Talk(call, plan.About),
        [Say] = (call, plan, _) => SimulatedTalks.Say(call, plan.Read<PlannedLine>()),
        [TakeGift] = (call, plan, _) => ChatFunctions.ClaimItemFormMessage(call, plan.Read<FunctionChatMessageRequest>()),
        [Befriend] = (call, plan, _) => FriendFunctions.SendFriendRequest(call, new() { FriendProfileID = plan.About }),
        [AnswerFriend] = (call, plan, _) => SocialContacts.AnswerFriend(call, plan.About),
        [Write] = (call, plan, _) => SocialContacts.Write(call, plan.About),
        [InviteToClan] = (call, plan, _) => ClanFunctions.InviteToClan(call, new() { ID = plan.About }),
        [AnswerInvitation] = (call, plan, _) => ClanFunctions.AcceptClanInvation(call, new() { ClanID = plan.About }),
        [JoinClan] = (call, plan, _) => SocialContacts.JoinClan(call, plan.About),
        [AnswerRequest] = (call, plan, _) => SocialContacts.AnswerRequest(call, plan.About),
        [Play] = (call, _, now) => Progress.Play(call, now),
    };

    /// <summary>
    /// Carries out a plan as the simulated player, with the clock at the planned time. If the action is refused or fails, only this action
    /// is rolled back.
    /// </summary>
    public static void CarryOut(Plan plan, Database database, BackendContent content, DateTime now, Random random)
    {
        var player = database.Text($"SELECT player FROM people WHERE number = {plan.PlayerNumber}") ?? "";
        database.Execute($"SAVEPOINT deed");
        try
        {
            if (all.TryGetValue(plan.Action, out var action))
                action(new PlayerCall(player, plan.Action, database, content, plan.Due, random), plan, now);
        }
        catch (Exception e) when (DatabaseFile.Reason(e) is null)
        {
            database.Execute($"ROLLBACK TO deed");
            // Each round of playing plans the next one. If the round failed, plan the next one here. Otherwise, no simulated player would
            // ever play again.
            if (plan.Action == Play)
                Progress.Begin(database, now);
            if (e is not Refusal)
                Log.Error($"The simulated player's action \"{plan.Action}\" failed: {e}");
        }
        database.Execute($"RELEASE deed");
    }
}
