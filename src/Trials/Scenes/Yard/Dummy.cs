using System.Numerics;

namespace ZarnTrials;

/// <summary>A board in the shape of somebody: it falls over when it has taken enough, and rises again.</summary>
sealed class Dummy : Component, IHitListener
{
    const float Strength = 25f,
        LiesSeconds = 3f,
        FallSeconds = 0.3f,
        RiseSeconds = 0.9f;

    [Runtime]
    float taken,
        lies,
        tilt;

    /// <summary>How many times any of them has fallen.</summary>
    public static int Falls { get; private set; }
    public bool Stands => lies <= 0f;

    protected override void OnCreated() => Falls = 0;

    public void OnHit(Hit hit)
    {
        taken += hit.Damage;
        if (taken < Strength || !Stands)
            return;
        (taken, lies) = (0f, LiesSeconds);
        Falls++;
    }

    protected override void OnFrame()
    {
        lies -= Time.Delta;
        var before = tilt;
        tilt = Math.Clamp(tilt + (lies > 0f ? Time.Delta / FallSeconds : -Time.Delta / RiseSeconds), 0f, 1f);
        // It hits the ground faster than it began to fall.
        if (tilt != before)
            Transform.LocalRotation = Rotations.FromEuler(-86f * tilt * tilt, Transform.LocalEulerAngles.Y, 0f);
    }
}
