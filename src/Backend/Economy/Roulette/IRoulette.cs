namespace Nimbo;

/// <summary>Shows the roulette's table and spins it. Where it stops the backend decides.</summary>
public interface IRoulette
{
    void GetRouletteTable(Action<NimboGetRouletteTableResult>? result);
    void Spin(Action<NimboSpinRouletteResult>? result);
}
