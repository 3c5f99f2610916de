using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Fires at the opponent, ducks and reloads. Between rounds both characters rest, so that both screens must show the same counts.
/// </summary>
sealed class Duellist : Component
{
    const float RoundSeconds = 40f;
    const float FightSeconds = 30f;
    const float RestSeconds = 7f;
    const float DuckInterval = 5f;
    const float DuckSeconds = 2f;
    const float ChestHeight = 1.2f;

    [Authored]
    public MatchNetworkManager Network = null!;

    [Authored]
    public ThirdPersonCamera Camera = null!;

    [Runtime]
    float before = float.MaxValue;

    /// <summary>Number of finished rounds, or −1 until the first round with both players begins.</summary>
    [Runtime]
    int rounds = -1;

    [Runtime]
    bool isResting;

    [Runtime]
    public FighterCount Own { get; } = new();

    [Runtime]
    public FighterCount Seen { get; } = new();

    protected override void OnStart()
    {
        if (Network.Address.Length > 0)
            TrialNetwork.Connect(Network);
        Game.Current.NamedValues.Offer("duels", this, () => rounds);
        Own.Offer("own", this);
        Seen.Offer("seen", this);
    }

    protected override void OnFrame()
    {
        CharacterMotor? own = null;
        CharacterMotor? other = null;
        foreach (var one in Network.Client.Spawned.Values)
            if (!one || one.GetComponent<CharacterMotor>() is not { } motor)
                continue;
            else if (one.IsLocalPlayer)
                own = motor;
            else
                other = motor;
        if (own is null || other is null)
            return;
        if (Camera.Target != own)
            Camera.Target = own;

        var now = (float)(Network.Client.ServerNow % RoundSeconds);
        if (now < before && before < RoundSeconds)
        {
            Own.Clear();
            Seen.Clear();
            rounds = Math.Max(rounds, 0);
            isResting = false;
        }
        before = now;
        if (rounds < 0)
            return;
        Own.Watch(own);
        Seen.Watch(other);
        if (now < FightSeconds)
            Fight(own, other, now);
        else if (now > FightSeconds + RestSeconds && !isResting)
        {
            rounds++;
            isResting = true;
        }
    }

    static void Fight(CharacterMotor own, CharacterMotor other, float now)
    {
        var target = other.Transform.Position + ChestHeight * Vector3.UnitY;
        own.SetBodyTarget(target);
        own.SetAimTarget(target);
        if (!own.IsAlive || !own.started)
            return;
        // The two never duck at the same time.
        var isLeft = own.Transform.Position.X < other.Transform.Position.X;
        if ((now + (isLeft ? 0f : DuckInterval / 2f)) % DuckInterval < DuckSeconds)
            own.InputCrouch();
        if (own.EquippedWeapon.Gun is { LoadedBulletsLeft: 0 })
            own.InputReload();
        else if (other.IsAlive)
            own.InputFire();
    }
}
