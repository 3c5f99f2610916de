using Nimbo;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>One stranger with many accounts, who fills the public chat with messages.</summary>
sealed class Spammers : IDisposable
{
    const int Accounts = 15;

    readonly AccountLine[] accounts;
    readonly bool[] isWaiting = new bool[Accounts];
    int written;

    public Spammers(GameServerAddress server) =>
        accounts = [.. Enumerable.Range(0, Accounts).Select(number => new AccountLine(server, $"Spammer{number}"))];

    /// <summary>Number of messages that the service has accepted.</summary>
    public int Written => Volatile.Read(ref written);

    public void Frame()
    {
        for (var i = 0; i < Accounts; i++)
        {
            if (Volatile.Read(ref isWaiting[i]))
                continue;
            isWaiting[i] = true;
            var number = i;
            accounts[i]
                .Send(
                    "SendMessageToChat",
                    new FunctionSendChatMessageRequest
                    {
                        ChatID = NimboConstants.ChatGlobalID,
                        SenderProfileID = accounts[i].Session.PlayFabId,
                        MessageBody = "Visit my page!",
                    },
                    refusal =>
                    {
                        if (refusal is null)
                            Interlocked.Increment(ref written);
                        Volatile.Write(ref isWaiting[number], false);
                    }
                );
        }
    }

    public void Dispose()
    {
        foreach (var account in accounts)
            account.Dispose();
    }
}
