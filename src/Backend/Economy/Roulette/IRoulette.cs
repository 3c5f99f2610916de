namespace Nimbo;

/// <summary>Loads the roulette table and spins the wheel. The backend decides where it stops.</summary>
public interface IRoulette
{
    /// <summary>Raised after a successful spin, when the player has one spin fewer.</summary>
    Signal OnSpin { get; }

    void GetRouletteTable(Action<NimboGetRouletteTableResult>? result);
    void Spin(Action<NimboSpinRouletteResult>? result);
}
