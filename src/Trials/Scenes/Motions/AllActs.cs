namespace ZarnTrials;

/// <summary>The acts that the motions scene plays.</summary>
static class AllActs
{
    public static readonly IReadOnlyList<Act> List =
    [
        new("Walk", null, 60f, 0.124f, static m => m.Go(0f, 1.6f)),
        new("Run", null, 60f, 0.085f, static m => m.Go(0f, 4.2f)),
        new("Sprint", null, 60f, 0.073f, static m => m.Go(0f, 6.2f)),
        new("Start and stop", null, 2.4f, 0.1f, static m => m.Go(0f, 4.2f * m.Between(0.1f, 1.2f, 0.15f))),
        new("Walk to the right", null, 60f, 0.1f, static m => m.Go(1.6f, 0f)),
        new("Walk back", null, 60f, 0.124f, static m => m.Go(0f, -1.6f)),
        new("Crouched walk", null, 60f, 0.11f, static m => { m.Set(MotionNames.CrouchToStand, 0f); m.Go(0f, 1.5f); }),
        new("Crouch", null, 3f, 0.1f, static m => m.Set(MotionNames.CrouchToStand, 1f - m.Between(0.2f, 1.4f, 0.25f))),
        Aiming("Pistol: aim", HeldThing.Pistol),
        Aiming("Rifle: aim", HeldThing.Rifle),
        Aiming("Shotgun: aim", HeldThing.Shotgun),
        Aiming("Machete", HeldThing.Machete),
        new("Pistol: run", HeldThing.Pistol, 60f, 0.086f, static m => m.Go(0f, 4.2f)),
        new("Rifle: run", HeldThing.Rifle, 60f, 0.086f, static m => m.Go(0f, 4.2f)),
        new("Rifle: aim and go aside", HeldThing.Rifle, 60f, 0.1f, static m => { m.Set(MotionNames.IdleToAim, 1f); m.Go(1.1f, 1.1f); }),
        new("Rifle: crouch and aim", HeldThing.Rifle, 60f, 0.1f, static m =>
        {
            m.Set(MotionNames.CrouchToStand, 0f);
            m.Set(MotionNames.IdleToAim, 1f);
            m.Set(MotionNames.AimUp, 40f * MathF.Sin(m.Now * 3f));
        }),
    ];

    static Act Aiming(string name, HeldThing thing) =>
        new(name, thing, 2.4f, 0.06f, static m => m.Set(MotionNames.IdleToAim, m.Between(0.1f, 1.6f, 0.1f)));
}
