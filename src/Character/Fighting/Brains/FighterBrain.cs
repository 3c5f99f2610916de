using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// Somebody who fights. He is in one state at a time; each frame of a state, its beginning and its end are messages to his other parts.
/// What happens only asks for the next state, which begins with the next frame.
/// </summary>
public sealed partial class FighterBrain : BaseBrain, IAlertListener, ICharacterHealthListener
{
    /// <summary>A seen enemy who is nearer makes him back off, metres.</summary>
    public float AvoidDistance = 4f;

    /// <summary>Metres that he keeps from friends while he stands or hides.</summary>
    public float AllySpacing = 1.2f;

    /// <summary>Seconds of standing, of circling, and in one cover.</summary>
    public float StandDuration = 2f,
        CircleDuration = 2f,
        CoverSwitchWait = 10f;

    /// <summary>Noises from nearer are located exactly, metres.</summary>
    public float GuessDistance = 30f;

    /// <summary>0..1: hides at once when he notices his first enemy.</summary>
    public float TakeCoverImmediatelyChance;

    /// <summary>From farther away he hides after he has stood or circled, metres.</summary>
    public float DistanceToGoToCoverFromStandOrCircle = 6f;

    /// <summary>Also before he has fought for the first time.</summary>
    public bool ImmediateThreatReaction = true;
    public bool AttackAggressors = true;
    public AIStartSettings Start = new();
    public FighterSpeedSettings Speed = new();
    public AIApproximationSettings Approximation = new();
    public FighterRetreatSettings Retreat = new();
    public FighterInvestigationWaitSettings Investigation = new();
    public FighterGrenadeAvoidSettings GrenadeAvoidance = new();
    public AIGrenadeSettings Grenades = new();

    [Runtime]
    AISight? sight;

    [Runtime]
    AIFire? fire;

    [Runtime]
    CharacterInventory? inventory;

    [Runtime]
    FighterState state,
        previousState,
        futureState;

    [Runtime]
    float stateTime;

    [Runtime]
    bool isInAggressiveMode,
        wasAlerted,
        wasAlarmed,
        isFirstState = true;

    public FighterState State => state;

    /// <summary>Seconds.</summary>
    public float StateTime => stateTime;

    /// <summary>He knows that something is wrong.</summary>
    public bool IsAlerted =>
        (futureState != FighterState.none ? futureState : state) switch
        {
            FighterState.none or FighterState.idle or FighterState.idleButAlerted or FighterState.patrol => false,
            FighterState.search => HasThreat,
            _ => true,
        };

    public FighterMood Mood =>
        !Actor.IsAlive
            ? FighterMood.unaware
            : state switch
            {
                FighterState.none or FighterState.idle or FighterState.patrol => FighterMood.unaware,
                FighterState.idleButAlerted
                or FighterState.search
                or FighterState.investigate when fire is not { IsDestroyed: false, IsFreeToFire: true } => FighterMood.searching,
                _ => fire is { IsDestroyed: false, IsAboutToFire: true } ? FighterMood.aboutToFire : FighterMood.fighting,
            };

    float InvestigationWait => ThreatCover is null ? Investigation.WaitForUncovered : Investigation.WaitForCovered;
    bool CanSetThreat => isInAggressiveMode || ImmediateThreatReaction;

    /// <summary>A target that was given to him stays while it lives.</summary>
    bool CanFight(BaseActor enemy) => !HasLivingThreat || enemy == Threat || !ReferenceEquals(Threat, lockedTarget);

    protected override void OnCreated()
    {
        base.OnCreated();
        (sight, fire, inventory) = (GetComponent<AISight>(), GetComponent<AIFire>(), GetComponent<CharacterInventory>());
        SetState(
            Start.Mode switch
            {
                AIStartMode.idle => FighterState.idle,
                AIStartMode.alerted => FighterState.idleButAlerted,
                AIStartMode.searchAround or AIStartMode.searchPosition => FighterState.search,
                AIStartMode.investigate => FighterState.investigate,
                _ => FighterState.patrol,
            }
        );
    }

    /// <summary>Asks for a state; a later wish in the same frame takes its place.</summary>
    /// <param name="isForced">Also while he is in a process.</param>
    /// <param name="reenters">Also when he is in it already.</param>
    void SetState(FighterState wanted, bool isForced = false, bool reenters = false)
    {
        if (state == FighterState.process && !isForced)
            return;
        if (wanted == state && futureState == FighterState.none && !reenters)
            return;
        futureState = wanted;
    }

    void EnterWantedState()
    {
        if (futureState == FighterState.none)
            return;
        var (old, next) = (state, futureState);
        futureState = FighterState.none;
        if (old != next)
            previousState = old;
        Close(old, next);
        (failedToAvoidInThisState, failsToAvoidNext) = (failsToAvoidNext, false);
        (hasOpenFire, stateTime, state) = (false, 0f, next);
        Open(next);
        isFirstState = false;
        var isAlerted = IsAlerted;
        if (isAlerted && !wasAlerted)
            Message("OnAlerted");
        wasAlerted = isAlerted;
    }

    protected override void Think()
    {
        stateTime += Time.Delta;
        EnterWantedState();
        if (!HasLivingThreat)
            AskCivilians();
        WatchThreat();
        if (!maintainsIndefinitely || state != FighterState.maintainPosition)
            FindGrenades();
        RetreatWhenHurt();
        Act();
    }

    void WatchThreat()
    {
        if (CanSeeTheThreat)
            sight.Alive()?.DoubleCheck(Threat!);
        if (CanSeeTheThreat)
        {
            SetSeenThreat(Threat!);
            invisibleTime = 0f;
        }
        else
            invisibleTime += Time.Delta;
    }

    // ---- Once a life, and after it ----

    void Alarm()
    {
        if (wasAlarmed)
            return;
        wasAlarmed = true;
        Message("OnAlarmed");
    }

    public void OnDead() => LoseSight();

    public void OnResurrect()
    {
        wasAlarmed = false;
        SetState(FighterState.idleButAlerted, isForced: true);
    }
}
