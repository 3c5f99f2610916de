using static ZarnWorld.Transitions;

namespace ZarnWorld;

/// <summary>Layers for shots and hits, which are added to whatever the body does.</summary>
static class JoltStates
{
    /// <summary>Recoil of the character's own weapon.</summary>
    public static AnimatorLayer Shots() => Make("Shots", MotionNames.Fire, new JoltMotion(isShot: true));

    public static AnimatorLayer Hits() => Make("Hits", MotionNames.GetHit, new JoltMotion(isShot: false), new GetHitAnimation());

    static AnimatorLayer Make(string name, string trigger, Motion motion, params StateMarker[] markers) =>
        new(name, new AnimatorState("Calm", new NoMotion()), Once("Jolt", motion).With(markers).Then("Calm", 0.1f))
        {
            Transitions = { new("Jolt", 0.03f, On(trigger)) },
        };
}
