namespace Nimbo;

/// <summary>A player's balance in one currency.</summary>
public sealed class NimboCurrency
{
    public string Code = "";
    public int Value;

    /// <summary>Whether the balance refills over time.</summary>
    public bool Rechargeable;

    public int MaxRecharge;
    public DateTime? RechargeTime;
    public int SecondsToRecharge;

    public static NimboCurrency Default(string code) => new() { Code = code };

    public static NimboCurrency Create(string code, uint value) => new() { Code = code, Value = (int)value };

    public bool IsMaxRecharge() => Rechargeable && Value >= MaxRecharge;

    /// <summary>Negative if the recharge is overdue. 0 if the balance doesn't refill.</summary>
    public int GetSecondsToNextRecharge() =>
        Rechargeable && RechargeTime is { } time ? (int)(time - Game.Current.Clock.UtcNow).TotalSeconds : 0;

    public override string ToString() => Rechargeable ? $"{Value}/{MaxRecharge}" : $"{Value}";
}
