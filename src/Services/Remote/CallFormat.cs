using Nimbo;
using ZarnNetwork;

namespace ZarnServices;

/// <summary>Binary format of calls and responses between machines.</summary>
static class CallFormat
{
    /// <summary>In bytes. No request of the game comes close.</summary>
    public const int MaxCallBytes = 128 * 1024;

    /// <summary>In bytes. The catalog is the largest response.</summary>
    public const int MaxResponseBytes = 32 * 1024 * 1024;

    /// <summary>Anybody can make up tokens, and the server remembers them for a while (<see cref="ClientMachine"/>).</summary>
    const int MaxTokenLength = 100;

    public static void Write(NetworkWriter message, ServiceCall call)
    {
        message.Clear();
        message.Write(call.Id);
        message.Write(call.Name);
        message.Write(call.Token);
        message.WriteLong(call.Body);
    }

    /// <param name="origin">Address of the calling machine.</param>
    public static ServiceCall ReadCall(NetworkReader message, string origin)
    {
        var (id, name, token) = (message.ReadText(), message.ReadText(), message.ReadText());
        if (!Guid.TryParseExact(id, "N", out _))
            throw new BadDataException("A call has no id.");
        if (token?.Length > MaxTokenLength)
            throw new BadDataException("That isn't a token.");
        return new(name ?? "", message.ReadLongText(), token ?? "") { Id = id, Origin = origin };
    }

    public static void Write(NetworkWriter message, string id, ServiceAnswer answer)
    {
        message.Clear();
        message.Write(id);
        message.Write(answer.Error is not null);
        if (answer.Error is { } error)
        {
            message.WriteCompact((int)error.Error);
            message.WriteCompact((int)error.Reason);
            message.WriteLong(error.ErrorMessage);
            message.WriteLong(error.Line is null ? "" : JsonPlugin.ToJson(error.Line));
        }
        else
            message.WriteLong(answer.Body);
    }

    public static (string Id, ServiceAnswer Answer) ReadAnswer(NetworkReader message)
    {
        var id = message.ReadText() ?? "";
        if (!message.ReadBool())
            return (id, new(message.ReadLongText()));
        var (code, reason) = ((PlayFabErrorCode)message.ReadCompactInt(), (ErrorCode)message.ReadCompactInt());
        var (text, line) = (message.ReadLongText(), message.ReadLongText());
        return (id, ServiceAnswer.Failed(code, text, reason, line.Length == 0 ? null : JsonPlugin.FromJson<SystemLine>(line)));
    }
}
