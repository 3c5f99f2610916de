/*
 * Drives a CharacterMotor through a list of timed actions that repeats every 50.4 s. Each frame,
 * OnFrame asks At which action the clock has reached and runs its delegate, which sends inputs to
 * the motor, mostly through GoTo, Face, Aim and Once. Only the time decides which action is due,
 * so NameAt can name it without access to the character.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>Does everything that people on foot can do, on a fixed schedule, moving to and fro between two places.</summary>
sealed class Marcher : Component
{
    static readonly Vector3 west = new(-4f, 0f, -13f);
    static readonly Vector3 east = new(4f, 0f, -13f);
    static readonly Vector3 ahead = Vector3.UnitZ;
    static readonly Vector3 aside = Vector3.UnitX;

    /// <summary>
    /// The delegate of the current action runs every frame, so held inputs such as movement, aiming
    /// and crouching are renewed each time. Inputs that must happen a single time go through Once.
    /// The order matters: each run starts near the place where an earlier one ended.
    /// </summary>
    static readonly (string Name, float Seconds, Action<Marcher> Do)[] actions =
    [
        ("walks", 5f, static m => m.GoTo(east, 0.5f)),
        ("runs", 3.6f, static m => m.GoTo(west, 1f)),
        ("sprints", 2.6f, static m => m.GoTo(east, 2f)),
        ("turns a little", 1.2f, static m => m.Face(ahead)),
        ("turns round", 1.4f, static m => m.Face(-ahead)),
        ("crouches", 1f, static m => m.motor.InputCrouch()),
        ("creeps", 5f, static m =>
        {
            // Crouching is requested along with the movement in every frame. The goal is the point
            // halfway between west and east.
            m.motor.InputCrouch();
            m.GoTo(Vector3.Zero with { Z = west.Z }, 0.5f);
        }),
        ("aims", 1.2f, static m => m.Aim(default)),
        ("aims going right", 1f, static m => m.Aim(aside)),
        ("aims going left", 1f, static m => m.Aim(-aside)),
        ("aims going back", 1f, static m => m.Aim(-ahead)),
        ("aims going ahead", 1f, static m => m.Aim(ahead)),
        ("aims going back and right", 1f, static m => m.Aim(aside - ahead)),
        ("aims going ahead and left", 1f, static m => m.Aim(ahead - aside)),
        ("aims going ahead and right", 1f, static m => m.Aim(aside + ahead)),
        ("aims going back and left", 1f, static m => m.Aim(-aside - ahead)),
        ("fires", 1f, static m =>
        {
            m.Aim(default);
            m.motor.InputFire();
        }),
        ("loads", 3f, static m => m.Once(m.motor.InputReload)),
        ("takes a grenade", 1f, static m => m.Once(() => m.motor.InputTakeGrenade())),
        ("throws", 1.6f, static m => m.Once(() => m.motor.InputThrowGrenade(new(2f, 0f, 0f)))),
        ("jumps", 1.6f, static m => m.Once(() => m.motor.InputJump(0f, 0f))),
        ("runs and jumps", 2.6f, static m =>
        {
            m.GoTo(west, 1f);
            // The first 0.8 s are a run-up. The angle of -90 goes with the run to the west, as 90
            // does with the run to the east in the next action.
            if (m.actionSeconds > 0.8f)
                m.Once(() => m.motor.InputJump(-90f, 1f));
        }),
        ("runs and rolls", 2.6f, static m =>
        {
            m.GoTo(east, 1f);
            if (m.actionSeconds > 0.8f)
                m.Once(() => m.motor.InputRoll(90f));
        }),
        ("falls", 2.6f, static m => m.Once(() => m.Health.Deal(1000f))),
        ("rises", 2.4f, static m => m.Once(() => m.Health.Heal(1000f))),
        ("runs back", 3f, static m => m.GoTo(west, 1f)),
    ];
    public static IEnumerable<string> Names => actions.Select(static action => action.Name);
    /// <summary>
    /// Static fields are initialized in textual order, so this must stay below the list that it
    /// sums.
    /// </summary>
    static readonly float round = actions.Sum(static action => action.Seconds);

    [Runtime]
    CharacterMotor motor = null!;

    [Runtime]
    int number = -1;

    [Runtime]
    float actionSeconds;

    [Runtime]
    bool isDone;

    CharacterHealth Health => CharacterHealth.Get(SceneObject)!;

    /// <param name="time">Game time, in seconds.</param>
    public static string NameAt(double time) => actions[At(time).Number].Name;

    static (int Number, float Seconds) At(double time)
    {
        // Negative times count as 0, because % keeps the sign of its left operand. Example: 56.4 s
        // leaves 6 s of the round; 5 s of walking are subtracted, which gives action 1, "runs", at
        // 1 s.
        var (number, actionSeconds) = (0, (float)(Math.Max(time, 0.0) % round));
        // The limit on the number matters if rounding leaves a remainder just past the last
        // action; without it, the index would leave the array.
        while (actionSeconds >= actions[number].Seconds && number < actions.Length - 1)
            actionSeconds -= actions[number++].Seconds;
        return (number, actionSeconds);
    }

    protected override void OnStart() => motor = GetComponent<CharacterMotor>()!;

    protected override void OnFrame()
    {
        if (!motor.started)
            return;
        (var before, (number, actionSeconds)) = (number, At(Time.ExactNow));
        // The right side of the assignment above is evaluated first, so this compares with the
        // last frame's action. A new action may use Once again.
        if (number != before)
            isDone = false;
        actions[number].Do(this);
    }

    void Once(Action action)
    {
        if (isDone)
            return;
        isDone = true;
        action();
    }

    void GoTo(Vector3 goal, float magnitude)
    {
        const float near = 0.4f;
        var offset = (goal - Transform.Position) with { Y = 0f };
        // Once there, the character gets no more movement input for the rest of the action. This
        // also keeps a zero offset away from Normalize, which would return NaN.
        if (offset.Length() < near)
            return;
        motor.SetBodyTarget(Transform.Position + offset * 50f);
        motor.InputMovement(new(Vector3.Normalize(offset), magnitude));
    }

    void Face(Vector3 direction) => motor.SetBodyTarget(Transform.Position + direction * 50f);

    /// <summary>Aims ahead while moving in a direction, as fast as a player can while aiming.</summary>
    void Aim(Vector3 direction)
    {
        const float magnitude = 0.65f;
        Face(ahead);
        motor.SetAimTarget(Transform.Position + ahead * 50f + 1.4f * Vector3.UnitY);
        motor.InputAim();
        // The default direction means standing still, and can't be normalized.
        if (direction != default)
            motor.InputMovement(new(Vector3.Normalize(direction), magnitude));
    }
}
