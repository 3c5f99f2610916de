/*
 * Builds the layer that moves the whole body: walking, leaping, falling, striking and gestures.
 * Make collects the states from one method per group and adds the transitions of Anytime, which
 * belong to the layer and can interrupt whichever state is running. Those start most actions,
 * through triggers or IsDead, and the states then find their own way back, mostly to Stand.
 * Transitions name their target as text, so the names in both places have to match. Where several
 * share a trigger, the narrower ones come first.
 */
using static ZarnEngine.AnimatorConditionKind;
using static ZarnWorld.Transitions;

namespace ZarnWorld;

/// <summary>States of the whole body, one at a time.</summary>
static class BodyStates
{
    /// <summary>Speed, in m/s, above which a body starts to walk.</summary>
    const float WalkSpeed = 0.12f;

    /// <summary>
    /// Progress of the walking cycle, 0 to 1, at which walking starts: shortly after the right foot has landed, so the left one takes the
    /// first step.
    /// </summary>
    const float WalkStart = 0.2f;

    /// <summary>Angle to either side of the front, in degrees, within which a fatal hit throws a character on the back.</summary>
    const float FromFront = 55f;

    /// <summary>Angle to either side of the front, in degrees, beyond which a fatal hit throws a character on the face.</summary>
    const float FromBack = 125f;

    static readonly ParameterMarker feetFree = ParameterMarker.FeetFree;
    static readonly ParameterMarker usesArms = ParameterMarker.UsesArms;
    /// <summary>
    /// All four have to hold, and each axis is tested alone: movement of 0.1 on both counts as
    /// standing, while 0.1 and 0.3 doesn't.
    /// </summary>
    static readonly AnimatorCondition[] stands =
    [
        new(MotionNames.MovementX, Below, WalkSpeed),
        new(MotionNames.MovementX, Above, -WalkSpeed),
        new(MotionNames.MovementZ, Below, WalkSpeed),
        new(MotionNames.MovementZ, Above, -WalkSpeed),
    ];

    public static AnimatorLayer Make()
    {
        var layer = new AnimatorLayer("Body", [.. Standing(), .. Leaping(), .. Falling(), .. Striking(), .. Actions()]);
        layer.Transitions.AddRange(Anytime());
        return layer;
    }

    /// <summary>Transitions available in every state, the most urgent first.</summary>
    static IEnumerable<AnimatorTransition> Anytime()
    {
        AnimatorCondition dies = Is(MotionNames.IsDead);
        // IsDead can stay true long after the fall has begun, so without this test a lying body
        // would be told to fall again.
        AnimatorCondition up = Not(HumanMotions.Lies);
        // Keeps a late trigger, such as a jump, from pulling a dead body out of its fall.
        AnimatorCondition alive = Not(MotionNames.IsDead);
        yield return new(
            "Fall back",
            0.20f,
            dies,
            up,
            new(MotionNames.GetHitAngle, Above, -FromFront),
            new(MotionNames.GetHitAngle, Below, FromFront)
        );
        // A hit from behind takes two transitions, one for each sign, because the conditions
        // within one all have to hold: 150 degrees matches this one and -150 the next.
        yield return new("Fall ahead", 0.20f, dies, up, new AnimatorCondition(MotionNames.GetHitAngle, Above, FromBack));
        yield return new("Fall ahead", 0.20f, dies, up, new AnimatorCondition(MotionNames.GetHitAngle, Below, -FromBack));
        yield return new("Fall left", 0.20f, dies, up, new AnimatorCondition(MotionNames.GetHitAngle, Above));
        // Tests no angle, so it catches what the falls above leave, and a dying character that is
        // still up has a fall to go to.
        yield return new("Fall right", 0.20f, dies, up);
        yield return new("Sit", 0.8f, Is(HumanMotions.Sits));
        yield return new("Enter car", 0.15f, Transitions.On(MotionNames.EnterCar));
        yield return new("Exit car", 0.15f, Transitions.On(MotionNames.ExitCar));
        // Shares its trigger with Climb, which doesn't test IsVault and so has to come second.
        yield return new("Vault", 0.2f, Transitions.On(MotionNames.Climb), Is(MotionNames.IsVault), alive);
        yield return new("Climb", 0.2f, Transitions.On(MotionNames.Climb), alive);
        yield return new("Roll", 0.16f, Transitions.On(MotionNames.Roll), alive);
        yield return new("Jump", 0.14f, Transitions.On(MotionNames.Jump), alive);
        yield return new("Kick", 0.12f, Transitions.On(MotionNames.Kick), alive);
        yield return new("Dance", 0.25f, Transitions.On(MotionNames.Dance), alive);
        foreach (var (name, _) in Gestured)
            yield return new(name, 0.25f, Transitions.On(name), alive);
        yield return new("Slash", 0.16f, [Transitions.On(MotionNames.Hit), .. Equal(MotionNames.MeleeType, (int)WeaponType.Machete)]);
        // Strikes with the gun in the right hand.
        foreach (var butt in (WeaponType[])[WeaponType.Pistol, WeaponType.Rifle, WeaponType.Shotgun])
            yield return new("Cross", 0.12f, [Transitions.On(MotionNames.Hit), .. Equal(MotionNames.MeleeType, (int)butt)]);
        // A Hit without the machete or one of the guns above ends here. A ComboHit then leads to
        // Cross, so the hands alternate: left, then right.
        yield return new("Jab", 0.16f, Transitions.On(MotionNames.Hit));
        yield return new(
            "Backhand",
            0.16f,
            [Transitions.On(MotionNames.ComboHit), .. Equal(MotionNames.MeleeType, (int)WeaponType.Machete)]
        );
        yield return new("Cross", 0.16f, Transitions.On(MotionNames.ComboHit));
    }

    /// <summary>Standing and walking. A character can start or stop walking at any moment.</summary>
    static IEnumerable<AnimatorState> Standing()
    {
        AnimatorState stand = new("Stand", new StandingMotion());
        AnimatorState go = new("Go", new WalkingMotion());
        AnimatorState hide = new("Hide", new StandingMotion(hides: true));
        AnimatorState back = new("Back to wall", new LeaningMotion());
        AnimatorState sit = new AnimatorState("Sit", new SittingMotion()).To("Stand", 0.8f, Not(HumanMotions.Sits));
        AnimatorCondition low = new(MotionNames.CoverHeight, Below, 0.5f);
        AnimatorCondition left = new(MotionNames.CoverDirection, Below, -0.5f);
        AnimatorCondition right = new(MotionNames.CoverDirection, Above, 0.5f);
        AnimatorCondition crouched = new(MotionNames.CrouchToStand, Below, 0.6f);
        // Starting takes one transition for each direction, as a single axis over the limit is
        // enough, whereas stopping needs all of the conditions in stands. These are added first,
        // so walking off comes before taking cover.
        foreach (var state in (AnimatorState[])[stand, hide, back])
        foreach (var axis in (string[])[MotionNames.MovementX, MotionNames.MovementZ])
        {
            state.Transitions.Add(new("Go", 0.18f, new AnimatorCondition(axis, Above, WalkSpeed)) { Into = WalkStart });
            state.Transitions.Add(new("Go", 0.18f, new AnimatorCondition(axis, Below, -WalkSpeed)) { Into = WalkStart });
        }
        // Stand comes last because its conditions are part of those above: placed first, it would
        // be chosen ahead of the ways into cover. Hide appears twice because cover on either side
        // will do.
        go.To("Back to wall", 0.28f, [Is(MotionNames.IsInTallCoverBack), .. stands])
            .To("Hide", 0.28f, [low, left, crouched, .. stands])
            .To("Hide", 0.28f, [low, right, crouched, .. stands])
            .To("Stand", 0.28f, stands);
        // Repeats the ways into cover for a body that already stands, so there is no test of
        // speed.
        stand
            .To("Back to wall", 0.25f, Is(MotionNames.IsInTallCoverBack))
            .To("Hide", 0.25f, low, left, crouched)
            .To("Hide", 0.25f, low, right, crouched);
        back.To("Stand", 0.20f, Not(MotionNames.IsInTallCoverBack));
        hide.To("Stand", 0.16f, new AnimatorCondition(MotionNames.CrouchToStand, Above, 0.35f))
            .To("Stand", 0.25f, new(MotionNames.CoverDirection, Above, -0.5f), new(MotionNames.CoverDirection, Below, 0.5f));
        // Sit is left out, so IsFalling alone doesn't take a sitting character out of its seat.
        foreach (var state in (AnimatorState[])[stand, go, hide, back])
            state.To("In the air", 0.20f, Is(MotionNames.IsFalling));
        return [stand, go, hide, back, sit];
    }

    /// <summary>
    /// Landing depends on forward speed, with the faster case first. At 2, the body goes from the
    /// air straight into Go; at 0.8, it enters Land, which it can leave for Go before the motion
    /// ends; at 0, it plays Land through and stands.
    /// </summary>
    static AnimatorState[] Leaping() =>
        [
            Once("Jump", Leaps.Jump).With(feetFree, new JumpAnimation()).Then("In the air", 0.15f),
            new AnimatorState("In the air", Leaps.Air)
                .With(feetFree)
                .To("Go", 0.16f, Is(MotionNames.IsGrounded), new(MotionNames.MovementZ, Above, 1f))
                .To("Land", 0.08f, Is(MotionNames.IsGrounded)),
            Once("Land", Leaps.Land).To("Go", 0.16f, new AnimatorCondition(MotionNames.MovementZ, Above, 0.6f)).Then("Stand", 0.2f),
            Once("Roll", Leaps.Roll).With(feetFree, usesArms, new RollAnimation()).Then("Stand", 0.2f),
            Once("Climb", new ClimbingMotion(vaults: false)).With(feetFree, usesArms, new ClimbAnimation()).Then("Stand", 0.2f),
            Once("Vault", new ClimbingMotion(vaults: true)).With(feetFree, usesArms, new ClimbAnimation()).Then("Stand", 0.2f),
        ];

    static AnimatorState[] Falling()
    {
        return
        [
            Fall("Fall back", Falls.Back),
            Fall("Fall ahead", Falls.Front),
            Fall("Fall left", Falls.Left),
            Fall("Fall right", Falls.Right),
            Once("Rise", Falls.Rise).With(feetFree, usesArms).Then("Stand", 0.2f),
        ];

        // Has no Then: the body stays down after the motion ends, and rises only once IsDead is
        // false. Lies is marked from the start of the fall, which shuts out the falls in Anytime.
        static AnimatorState Fall(string name, Motion motion) =>
            Once(name, motion).With(feetFree, usesArms, ParameterMarker.Lies).To("Rise", 0.5f, Not(MotionNames.IsDead));
    }

    /// <summary>
    /// Only Jab is marked with the left hand, which is why a strike with a gun goes to Cross
    /// instead.
    /// </summary>
    static AnimatorState[] Striking() =>
        [
            Blow("Slash", Blows.Slash, new(Limb.RightHand, 0.30f, 0.64f, enableCombo: true, comboCheck: 0.5f, end: 0.85f, moment: 0.42f)),
            Blow(
                "Backhand",
                Blows.Backhand,
                new(Limb.RightHand, 0.26f, 0.62f, enableCombo: true, comboCheck: 0.5f, end: 0.85f, moment: 0.42f)
            ),
            Blow("Jab", Blows.Jab, new(Limb.LeftHand, 0.16f, 0.44f, enableCombo: true, comboCheck: 0.4f, end: 0.85f, moment: 0.32f)),
            Blow("Cross", Blows.Cross, new(Limb.RightHand, 0.24f, 0.52f, enableCombo: true, comboCheck: 0.5f, end: 0.85f, moment: 0.40f)),
        ];

    static AnimatorState Blow(string name, Motion motion, MeleeAnimation marker) =>
        Once(name, motion).With(usesArms, marker).Then("Stand", 0.2f);

    /// <summary>
    /// Read by both Anytime and Actions, so one row here gives a gesture its trigger and its state,
    /// under the same name.
    /// </summary>
    static readonly (string Name, Motion Motion)[] Gestured =
    [
        (HumanMotions.Chat, Gestures.Chat),
        (HumanMotions.LookRound, Gestures.LookRound),
        (HumanMotions.Start, Gestures.Start),
        (HumanMotions.Call, Gestures.Call),
        (HumanMotions.PullDown, Gestures.PullDown),
    ];

    /// <summary>Actions that the game triggers by name. Walking interrupts gestures and the dance.</summary>
    static IEnumerable<AnimatorState> Actions()
    {
        foreach (var (name, motion) in Gestured)
            yield return Once(name, motion).With(usesArms, new CustomAnimation()).Then("Stand", 0.25f).To("Go", 0.2f, Moves());
        // Has no way to Go, so a kick runs to its end even while the character moves forward,
        // unless Anytime interrupts it.
        var kick = Once("Kick", Gestures.Kick).With(usesArms, new CustomAnimation()).Then("Stand", 0.2f);
        var dance = Once("Dance", Gestures.Dance).With(usesArms, new CustomAnimation()).Then("Stand", 0.25f).To("Go", 0.2f, Moves());
        // After getting in, the character sits until told otherwise.
        var enter = Once("Enter car", new CarSeatMotion(getsOut: false)).With(feetFree, usesArms).Then("Sit", 0.2f, Is(HumanMotions.Sits));
        var exit = Once("Exit car", new CarSeatMotion(getsOut: true)).With(feetFree, usesArms).Then("Stand", 0.2f);
        foreach (var state in (AnimatorState[])[kick, dance, enter, exit])
            yield return state;
    }

    /// <summary>
    /// Looks at forward movement alone, so a gesture plays on while the character steps sideways or
    /// back.
    /// </summary>
    static AnimatorCondition Moves() => new(MotionNames.MovementZ, Above, 0.6f);
}
