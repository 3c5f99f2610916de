using Nimbo;
using ZarnNetwork;

namespace ZarnServices;

/// <summary>The line of one game to the account service. Its calls are done one after another.</summary>
sealed class CallingLine(ILine line, CallingMachine machine)
{
    /// <summary>A game that starts sends some forty in a row.</summary>
    const double CallsPerSecond = 20.0,
        MostCalls = 100.0;
    const double SignInsPerMinute = 10.0;

    readonly MessageLine messages = new(line, CallForm.LargestCall);
    readonly Allowance calls = new(CallsPerSecond, MostCalls),
        signIns = new(SignInsPerMinute / 60.0, SignInsPerMinute);

    public CallingMachine Machine => machine;
    public bool IsOpen => line.IsOpen;

    /// <summary>Has come and waits for its turn.</summary>
    public ServiceCall? Next { get; private set; }
    public bool IsUnderway { get; set; }

    /// <summary>The number of the turn that it had last, among all of the machine.</summary>
    public long LastTurn { get; set; }

    /// <summary>Throws when something else comes than a game sends.</summary>
    public void Read(NetworkReader reader, double now)
    {
        messages.Receive();
        if (Next is null && !line.IsCongested && calls.Has(now) && messages.TryRead(reader))
            Next = CallForm.ReadCall(reader, machine.Address);
    }

    public ServiceCall TakeNext(double now)
    {
        calls.Take(now);
        var call = Next!;
        Next = null;
        return call;
    }

    public bool TakeSignIn(double now)
    {
        if (!signIns.Has(now))
            return false;
        signIns.Take(now);
        return true;
    }

    public void Send(NetworkWriter message) => messages.Send(message.Written);

    public void Close() => line.Close();
}
