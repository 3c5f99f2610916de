namespace Nimbo;

/// <summary>Shows the roulette's table and spins it. Where it stops the backend decides.</summary>
public interface IRoulette
{
    /// <summary>The player has one spin less.</summary>
    Signal OnSpin { get; }

    void GetRouletteTable(Action<NimboGetRouletteTableResult>? result);
    void Spin(Action<NimboSpinRouletteResult>? result);
}
