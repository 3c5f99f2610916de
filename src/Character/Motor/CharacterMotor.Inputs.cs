using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// What its driver wants: each wish holds for the frame in which it is said. Those of weapons, covers, jumps and climbs lie beside what
/// they do.
/// </summary>
public sealed partial class CharacterMotor
{
    /// <summary>Everything that is forgotten at the end of a frame.</summary>
    struct Wishes
    {
        public CharacterMovement Movement;
        public bool Aims,
            AimsAtOnce,
            AimsLeavingCover,
            Zooms,
            Scopes,
            HoldsTrigger,
            Fires,
            FiresOnCondition;
        public bool Crouches,
            CrouchesNearCover;
        public bool TakesCover,
            ForcesCover,
            TurnsAtOnce,
            TurnsSmoothly,
            Strikes,
            Blocks,
            HoldsArmsUp,
            FacesAngle;
        public int FriendlySide;
        public float FacedAngle;
    }

    [Runtime]
    Wishes wishes;

    /// <summary>A movement that holds longer than its frame.</summary>
    [Runtime]
    CharacterMovement heldMovement;

    [Runtime]
    float movementHold;

    [Runtime]
    Vector3 aimTarget,
        bodyTarget,
        headTarget;

    // ---- Going and turning ----

    public void InputMovement(CharacterMovement movement)
    {
        var most =
            equippedWeapon.IsHeavy || !CanRun ? 0.5f
            : !CanSprint || movement.IsSlowedDown ? 1f
            : 2f;
        wishes.Movement = movement with { Magnitude = MathF.Min(movement.Magnitude, most) };
        if (wishes.Movement.IsSprinting)
            sprintAnimationOff = SprintAnimationOffDelay;
        if (movement.MinDuration > 0f)
            (heldMovement, movementHold) = (wishes.Movement, movement.MinDuration);
    }

    public void InputMoveForward(float strength = 1f) => InputMovement(new(Transform.Forward, strength));

    public void InputMoveBack(float strength = 1f) => InputMovement(new(-Transform.Forward, strength));

    public void InputMoveLeft(float strength = 1f) => InputMovement(new(-Transform.Right, strength));

    public void InputMoveRight(float strength = 1f) => InputMovement(new(Transform.Right, strength));

    /// <summary>The point that the body turns to; it stays until another is named.</summary>
    public void SetBodyTarget(Vector3 target) => bodyTarget = headTarget = target;

    /// <summary>The point that is aimed at.</summary>
    public void SetAimTarget(Vector3 target) => aimTarget = target;

    /// <summary>Only the eyes.</summary>
    public void SetHeadTarget(Vector3 target) => headTarget = target;

    public void InputSmoothRotation() => wishes.TurnsSmoothly = true;

    /// <summary>The whole turn in this frame, where nothing speaks against it.</summary>
    public void InputPossibleImmediateTurn(bool isWanted = true) => wishes.TurnsAtOnce |= isWanted;

    public void InputCrouch() => wishes.Crouches = true;

    /// <summary>Ducks where a low cover is near.</summary>
    public void InputCrouchNearCover() => wishes.CrouchesNearCover = true;

    public void InputLayer(int layer) => SceneObject.Layer = layer;

    // ---- Aiming ----

    public void InputAim() => wishes.Aims = true;

    /// <summary>The arms are up without a way between.</summary>
    public void InputImmediateAim() => wishes.Aims = wishes.AimsAtOnce = true;

    public void InputAimWhenLeavingCover() => wishes.AimsLeavingCover = true;

    public void InputZoom() => wishes.Aims = wishes.Zooms = true;

    public void InputScope() => wishes.Aims = wishes.Zooms = wishes.Scopes = true;

    /// <summary>The arms stay up for this frame, as after a shot.</summary>
    public void InputArmLift() => wishes.HoldsArmsUp = true;

    // ---- A process: from beginning to end without its driver ----

    [Runtime]
    CharacterProcess process;

    [Runtime]
    bool isInProcess;

    public void InputProcess(CharacterProcess process)
    {
        (this.process, isInProcess) = (process, true);
        if (process.LeavesCover)
            InputLeaveCover();
        if (process.AnimationTrigger is { } trigger && animator)
            animator.SetTrigger(trigger);
    }

    public void InputProcessEnd() => isInProcess = false;

    // ---- The camera ----

    [Runtime]
    CharacterCamera? watcher;

    /// <summary>The camera is called as soon as the figure has moved in this frame.</summary>
    public void AskForLateUpdate(CharacterCamera camera) => watcher = camera;

    public bool InCameraMode() => watcher;

    internal void OnRecoil(GunRecoilSettings recoil)
    {
        animator.SetTrigger(MotionNames.Fire);
        watcher.Alive()?.Shake(recoil.ShakeIntensity, recoil.ShakeTime);
    }

    void ForgetWishes()
    {
        wishes = default;
        movementHold -= Time.Delta;
    }
}
