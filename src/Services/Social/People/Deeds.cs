/*
 * Carries out what simulated players had planned, once it is due. People.Live takes due plans one
 * at a time inside its transaction and hands each to Do, which finds the handler by the deed's
 * name and runs it as that player. Handlers may add new plans, so one deed can lead to the next.
 */
using Nimbo;
using ZarnEngine;

namespace ZarnServices;

/// <summary>What people do when the time for it has come.</summary>
static class Deeds
{
    // How plans name them.
    public const string Talk = "talk",
        Say = "say",
        TakeGift = "takegift",
        Befriend = "befriend",
        AnswerFriend = "answerfriend",
        Write = "write",
        InviteToClan = "invitetoclan",
        AnswerInvitation = "answerinvitation",
        JoinClan = "joinclan",
        AnswerRequest = "answerrequest",
        Play = "play";

    /// <summary>
    /// The call's clock stands at plan.Due, while the third argument is the time of the run, which
    /// Play alone uses. A Talk due at 10:00 but run at 12:00 plans its lines from 10:00 on.
    /// </summary>
    static readonly Dictionary<string, Action<PlayerCall, Plan, DateTime>> all = new()
    {
        [Talk] = (call, plan, _) => Gossip.Talk(call, plan.About),
        [Say] = (call, plan, _) => Gossip.Say(call, plan.Read<Saying>()),
        [TakeGift] = (call, plan, _) => ChatFunctions.ClaimItemFormMessage(call, plan.Read<FunctionChatMessageRequest>()),
        [Befriend] = (call, plan, _) => FriendFunctions.SendFriendRequest(call, new() { FriendProfileID = plan.About }),
        [AnswerFriend] = (call, plan, _) => Company.AnswerFriend(call, plan.About),
        [Write] = (call, plan, _) => Company.Write(call, plan.About),
        [InviteToClan] = (call, plan, _) => ClanFunctions.InviteToClan(call, new() { ID = plan.About }),
        [AnswerInvitation] = (call, plan, _) => ClanFunctions.AcceptClanInvation(call, new() { ClanID = plan.About }),
        [JoinClan] = (call, plan, _) => Company.JoinClan(call, plan.About),
        [AnswerRequest] = (call, plan, _) => Company.AnswerRequest(call, plan.About),
        [Play] = (call, _, now) => Progress.Play(call, now),
    };

    /// <summary>As the person, at his time. A refusal is his bad luck: it undoes his deed and nothing else.</summary>
    public static void Do(Plan plan, Database database, BackendContent content, DateTime now, Random random)
    {
        // A number without a row gives an empty player, and the deed still runs.
        var player = database.Text($"SELECT player FROM people WHERE number = {plan.Person}") ?? "";
        database.Execute($"SAVEPOINT deed");
        // Exceptions for which DatabaseFile.Reason finds a reason aren't caught: they leave Live
        // before its commit.
        try
        {
            // An unknown name does nothing and raises no error.
            if (all.TryGetValue(plan.Deed, out var deed))
                deed(new PlayerCall(player, plan.Deed, database, content, plan.Due, random), plan, now);
        }
        catch (Exception e) when (DatabaseFile.Reason(e) is null)
        {
            // This leaves the savepoint open, so the release below is needed on both paths.
            // Progress.Begin must come after it, or its writes would be undone too.
            database.Execute($"ROLLBACK TO deed");
            // Everybody goes on playing, whatever went wrong this time.
            if (plan.Deed == Play)
                Progress.Begin(database, now);
            if (e is not Refusal)
                Log.Error($"A person's deed \"{plan.Deed}\" failed: {e}");
        }
        database.Execute($"RELEASE deed");
    }
}
