namespace Nimbo;

/// <summary>Backend calls for the roulette.</summary>
public sealed class FabRoulette : FabExecuter
{
    public BackendCall<RouletteTable> GetRouletteTable(string profileID) =>
        BackendCall.ToFunction<RouletteTable>(AzureFunctions.GetRouletteTable, new FunctionBaseRequest { ProfileID = profileID });

    public BackendCall<FunctionSpinRouletteResult> SpinRoulette(string profileID) =>
        BackendCall.ToFunction<FunctionSpinRouletteResult>(AzureFunctions.SpinRoulette, new FunctionBaseRequest { ProfileID = profileID });
}
