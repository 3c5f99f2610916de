using System.Numerics;

namespace ZarnCharacter;

/// <remarks>
/// Inputs from the player or the AI. Most of them hold for one frame. Inputs for weapons, covers, jumps, and climbs are next to the code
/// that performs them.
/// </remarks>
public sealed partial class CharacterMotor
{
    /// <summary>Inputs, reset at the end of each frame.</summary>
    struct Inputs
    {
        public CharacterMovement Movement;
        public bool Aims;
        public bool AimsAtOnce;
        public bool AimsLeavingCover;
        public bool Zooms;
        public bool Scopes;
        public bool HoldsTrigger;
        public bool Fires;
        public bool FiresOnCondition;
        public bool Crouches;
        public bool CrouchesNearCover;
        public bool TakesCover;
        public bool ForcesCover;
        public Cover? WantedCover;
        public bool TurnsAtOnce;
        public bool TurnsSmoothly;
        public bool Strikes;
        public bool Blocks;
        public bool HoldsArmsUp;
        public bool FacesAngle;
        public int FriendlySide;
        public float FacedAngle;
    }

    [Runtime]
    Inputs inputs;

    /// <summary>Movement that continues after the frame in which it was requested.</summary>
    [Runtime]
    CharacterMovement heldMovement;

    [Runtime]
    float movementHold;

    [Runtime]
    Vector3 aimTarget;

    [Runtime]
    Vector3 bodyTarget;

    [Runtime]
    Vector3 headTarget;

    // ---- Moving and turning ----

    public void InputMovement(CharacterMovement movement)
    {
        float max;
        if (equippedWeapon.IsHeavy || !CanRun)
            max = 0.5f;
        else
            max = !CanSprint || movement.IsSlowedDown ? 1f : 2f;
        inputs.Movement = movement with { Magnitude = MathF.Min(movement.Magnitude, max) };
        if (inputs.Movement.IsSprinting)
            sprintAnimationOff = SprintAnimationOffDelay;
        if (movement.MinDuration > 0f)
        {
            heldMovement = inputs.Movement;
            movementHold = movement.MinDuration;
        }
    }

    public void InputMoveForward(float strength = 1f) => InputMovement(new(Transform.Forward, strength));

    public void InputMoveBack(float strength = 1f) => InputMovement(new(-Transform.Forward, strength));

    public void InputMoveLeft(float strength = 1f) => InputMovement(new(-Transform.Right, strength));

    public void InputMoveRight(float strength = 1f) => InputMovement(new(Transform.Right, strength));

    /// <summary>Sets the point that the body and the head turn toward, until the next call.</summary>
    public void SetBodyTarget(Vector3 target) => bodyTarget = headTarget = target;

    public void SetAimTarget(Vector3 target) => aimTarget = target;

    /// <summary>Sets the point to look at, without turning the body.</summary>
    public void SetHeadTarget(Vector3 target) => headTarget = target;

    public void InputSmoothRotation() => inputs.TurnsSmoothly = true;

    /// <summary>Completes the turn in this frame if nothing prevents it.</summary>
    public void InputPossibleImmediateTurn(bool isWanted = true) => inputs.TurnsAtOnce |= isWanted;

    public void InputCrouch() => inputs.Crouches = true;

    /// <summary>Crouches near a low cover, while a weapon is in the hands and the character isn't aiming.</summary>
    public void InputCrouchNearCover() => inputs.CrouchesNearCover = true;

    public void InputLayer(int layer) => SceneObject.Layer = layer;

    // ---- Aiming ----

    public void InputAim() => inputs.Aims = true;

    /// <summary>Raises the arms at once, without a transition.</summary>
    public void InputImmediateAim() => inputs.Aims = inputs.AimsAtOnce = true;

    public void InputAimWhenLeavingCover() => inputs.AimsLeavingCover = true;

    public void InputZoom() => inputs.Aims = inputs.Zooms = true;

    public void InputScope() => inputs.Aims = inputs.Zooms = inputs.Scopes = true;

    /// <summary>Keeps the arms up for this frame, as after a shot.</summary>
    public void InputArmLift() => inputs.HoldsArmsUp = true;

    // ---- Processes: actions that run to their end without further input ----

    [Runtime]
    CharacterProcess process;

    [Runtime]
    bool isInProcess;

    public void InputProcess(CharacterProcess process)
    {
        this.process = process;
        isInProcess = true;
        if (process.LeavesCover)
            InputLeaveCover();
        if (process.AnimationTrigger is { } trigger && animator)
            animator.SetTrigger(trigger);
    }

    public void InputProcessEnd() => isInProcess = false;

    // ---- The camera ----

    [Runtime]
    CharacterCamera? watcher;

    /// <summary>Registers a camera to update each frame, right after the character has moved.</summary>
    public void AskForLateUpdate(CharacterCamera camera) => watcher = camera;

    public bool InCameraMode() => watcher;

    internal void OnRecoil(GunRecoilSettings recoil)
    {
        animator.SetTrigger(MotionNames.Fire);
        watcher.Alive()?.Shake(recoil.ShakeIntensity, recoil.ShakeTime);
    }

    void ResetInputs()
    {
        inputs = default;
        movementHold -= Time.Delta;
    }
}
