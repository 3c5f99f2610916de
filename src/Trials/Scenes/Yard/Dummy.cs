using System.Numerics;

namespace ZarnTrials;

/// <summary>A target in the shape of a person. It falls over after enough damage, and rises again.</summary>
sealed class Dummy : Component, IHitListener
{
    const float Strength = 25f;
    const float LiesSeconds = 3f;
    const float FallSeconds = 0.3f;
    const float RiseSeconds = 0.9f;

    [Runtime]
    float taken;

    [Runtime]
    float lies;

    [Runtime]
    float tilt;

    /// <summary>Number of times that any dummy has fallen.</summary>
    public static int Falls { get; private set; }

    public bool Stands => lies <= 0f;

    protected override void OnCreated() => Falls = 0;

    public void OnHit(Hit hit)
    {
        taken += hit.Damage;
        if (taken < Strength || !Stands)
            return;
        taken = 0f;
        lies = LiesSeconds;
        Falls++;
    }

    protected override void OnFrame()
    {
        lies -= Time.Delta;
        var before = tilt;
        tilt = Math.Clamp(tilt + (lies > 0f ? Time.Delta / FallSeconds : -Time.Delta / RiseSeconds), 0f, 1f);
        // The fall accelerates.
        if (tilt != before)
            Transform.LocalRotation = Rotations.FromEuler(-86f * tilt * tilt, Transform.LocalEulerAngles.Y, 0f);
    }
}
