namespace Nimbo;

/// <summary>Shows the roulette's table and spins it. Where it stops the backend decides.</summary>
public interface IRoulette
{
    void GetRouletteTable(Action<NimboGetRouletteTableResult>? result);
    void Spin(Action<NimboSpinRouletteResult>? result);
}

/// <inheritdoc cref="IRoulette"/>
public sealed class NimboRouletteModule : NimboModule, IRoulette
{
    FabRoulette FabRoulette = null!;
    IProfile Profile = null!;

    protected override void Init()
    {
        FabRoulette = FabExecuter.Get<FabRoulette>();
        Profile = Get<NimboProfileModule>();
    }

    public void GetRouletteTable(Action<NimboGetRouletteTableResult>? result) => FabRoulette.GetRouletteTable(Profile.ProfileID).Report(result, (table, r) => r.Table = table);

    public void Spin(Action<NimboSpinRouletteResult>? result) => FabRoulette.SpinRoulette(Profile.ProfileID).Report(result, (answer, r) =>
    {
        Granted.Spread(answer.RewardResult);
        (r.RewardResult, r.Position) = (answer.RewardResult, answer.DroppedPosition);
    });
}

/// <summary>Requests about the roulette.</summary>
public sealed class FabRoulette : FabExecuter
{
    public BackendCall<RouletteTable> GetRouletteTable(string profileID) => BackendCall.ToFunction<RouletteTable>(AzureFunctions.GetRouletteTable, new FunctionBaseRequest { ProfileID = profileID });
    public BackendCall<FunctionSpinRouletteResult> SpinRoulette(string profileID) => BackendCall.ToFunction<FunctionSpinRouletteResult>(AzureFunctions.SpinRoulette, new FunctionBaseRequest { ProfileID = profileID });
}
