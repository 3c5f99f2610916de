using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Sounds of a character on foot: steps that depend on ground and pace, jumps and landings, and a tick when the player's shot hits.
/// </summary>
public sealed class WalkerSounds : Component, ICharacterPhysicsListener, ICharacterSuccessfulHitListener
{
    /// <summary>Speed, in m/s, above which the character runs.</summary>
    const float RunSpeed = 2.6f;

    const float Quiet = 0.6f;
    const float Loud = 1f;

    [Runtime]
    AudioSource? feet;

    [Runtime]
    AudioSource? ear;

    [Runtime]
    Animator? animator;

    protected override void OnCreated()
    {
        feet = SceneObject.AddComponent<AudioSource>(static s => (s.SpatialBlend, s.MinDistance, s.MaxDistance) = (1f, 2f, 45f));
        animator = GetComponent<Animator>();
    }

    /// <summary>Loads the steps on the most common ground, so they are ready for the first step.</summary>
    protected override void OnEnabled()
    {
        foreach (var runs in (ReadOnlySpan<bool>)[false, true])
            StepSounds.Of(Surface.Stone, runs).Load();
    }

    protected override void OnDisabled()
    {
        foreach (var runs in (ReadOnlySpan<bool>)[false, true])
            StepSounds.Of(Surface.Stone, runs).Unload();
    }

    public void OnFootstep(Vector3 position)
    {
        var pace = new Vector2(animator!.GetFloat(MotionNames.MovementX), animator.GetFloat(MotionNames.MovementZ)).Length();
        var isLow = animator.GetFloat(MotionNames.CrouchToStand) < 0.5f;
        float volume;
        if (isLow)
            volume = 0.4f * Quiet;
        else
            volume = pace > RunSpeed ? Loud : Quiet;
        Step(position, pace > RunSpeed, volume);
    }

    public void OnJump() => Step(Transform.Position, runs: true, Quiet);

    public void OnLand() => Step(Transform.Position, runs: true, 1f);

    /// <summary>Plays a tick if the player's own shot has hit.</summary>
    public void OnSuccessfulHit(Hit hit)
    {
        if (GetComponent<ThirdPersonInput>() is null)
            return;
        ear ??= SceneObject.AddComponent<AudioSource>();
        ear.PlayOnce(HandSounds.Tick.Next(), 0.4f);
    }

    void Step(Vector3 position, bool runs, float volume)
    {
        var surface =
            Physics.Raycast(position + new Vector3(0f, 0.5f, 0f), -Vector3.UnitY, out var hit, 1.2f, AIUtil.Geometry) && hit.Collider
                ? Surfaces.At(hit.Collider.SceneObject, hit.Point)
                : Surface.Stone;
        feet!.PlayOnce(StepSounds.Of(surface, runs).Next(), volume);
    }
}
