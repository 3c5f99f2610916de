namespace Nimbo;

/// <inheritdoc cref="IRoulette"/>
public sealed class NimboRouletteModule : NimboModule, IRoulette
{
    FabRoulette FabRoulette = null!;
    IProfile Profile = null!;

    public Signal OnSpin { get; } = new();

    protected override void Init()
    {
        FabRoulette = FabExecuter.Get<FabRoulette>();
        Profile = Get<NimboProfileModule>();
    }

    public void GetRouletteTable(Action<NimboGetRouletteTableResult>? result) =>
        FabRoulette.GetRouletteTable(Profile.ProfileID).Report(result, (table, r) => r.Table = table);

    public void Spin(Action<NimboSpinRouletteResult>? result) =>
        FabRoulette
            .SpinRoulette(Profile.ProfileID)
            .Report(result, (answer, r) =>
            {
                GrantedRewards.Apply(answer.RewardResult);
                r.RewardResult = answer.RewardResult;
                r.Position = answer.DroppedPosition;
                OnSpin.Raise();
            });
}
