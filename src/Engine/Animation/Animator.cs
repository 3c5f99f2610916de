using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Moves the bones of a body through states that follow its parameters. The pose stands before the late calls; limbs reach for
/// their goals in the late call, behind the car and its wheels.
/// </summary>
[CallOrder(40)]
public sealed partial class Animator : Component
{
    /// <summary>Radians a second: no joint is faster, whatever its motions ask of it.</summary>
    const float FastestTurn = 29f;

    [Runtime]
    readonly Dictionary<string, float> parameters = [];

    [Runtime]
    LayerPlayer[] players = [];

    [Runtime]
    AnimatorController? playing;

    [Runtime]
    Pose? pose;

    /// <summary>The last pose, before limbs reached for their goals.</summary>
    [Runtime]
    Quaternion[] posed = [];

    /// <summary>Since the last late call: the body was put into its pose, not moved.</summary>
    [Runtime]
    bool hasJumped = true;

    [Runtime]
    double seconds;

    [Runtime]
    IRootMover? mover;

    [Runtime]
    bool hasLookedForMover;

    public AnimatorController? Controller { get; set; }

    /// <summary>The body that it moves. Another one goes on where this one stood, with the same parameters.</summary>
    public Skeleton? Avatar { get; set; }

    /// <summary>Walks away with the object; else the step is only offered.</summary>
    public bool ApplyRootMotion { get; set; }

    /// <summary>How the motions carried the body on in this frame, in the world, and turned it about its own up.</summary>
    [Runtime]
    public Vector3 DeltaPosition { get; private set; }

    [Runtime]
    public Quaternion DeltaRotation { get; private set; } = Quaternion.Identity;

    /// <summary>As last posed; null before the first frame.</summary>
    public Pose? Pose => pose;

    // ---- Parameters; one that was never set is 0, or what the controller says ----

    public bool GetBool(string name) => GetFloat(name) != 0f;

    public int GetInteger(string name) => (int)GetFloat(name);

    public float GetFloat(string name) => parameters.GetValueOrDefault(name);

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1f : 0f);

    public void SetInteger(string name, int value) => SetFloat(name, value);

    public void SetFloat(string name, float value) => parameters[name] = value;

    /// <summary>True until a state has used it.</summary>
    public void SetTrigger(string name) => SetBool(name, true);

    public void ResetTrigger(string name) => SetBool(name, false);

    // ---- States ----

    /// <summary>The state that a layer is in; empty before the first frame.</summary>
    public string StateOf(int layer = 0) => layer < players.Length ? players[layer].State.Name : "";

    /// <summary>Goes into a state at once, whatever the ways between them say. False when there is none of this name.</summary>
    public bool Play(string state, float fadeSeconds = 0f, int layer = 0)
    {
        Prepare();
        return layer < players.Length && players[layer].Play(state, fadeSeconds);
    }

    /// <summary>Poses the body for now, without waiting for the next frame: after a change of body.</summary>
    public void Refresh() => Advance(0f);

    protected internal override void OnFrame() => Advance(Time.Delta);

    void Prepare()
    {
        if (ReferenceEquals(playing, Controller))
            return;
        playing = Controller;
        foreach (var (name, value) in Controller.Alive()?.Defaults ?? [])
            parameters.TryAdd(name, value);
        players = Controller ? [.. Controller.Layers.Select(l => new LayerPlayer(this, l))] : [];
        // Two people who appear together must not breathe together.
        if (seconds == 0.0)
            seconds = Game.Random.NextDouble() * 1000.0;
        foreach (var player in players)
            player.Begin((float)(seconds - Math.Floor(seconds)));
    }

    void Advance(float delta)
    {
        Prepare();
        seconds += delta;
        var step = default(RootStep);
        foreach (var player in players)
        {
            player.Advance(delta);
            step += player.Step * player.Weight;
        }
        DeltaPosition = Transform.TransformVector(step.Place);
        DeltaRotation = step.Turn == 0f ? Quaternion.Identity : Rotations.FromEuler(0f, step.Turn, 0f);
        Move(step);
        if (!Avatar || players.Length == 0)
            return;
        if (pose?.Shape != Avatar.Shape)
            pose = new(Avatar.Shape);
        pose!.Rest();
        var jumps = delta <= 0f;
        foreach (var player in players)
        {
            player.ApplyTo(pose, seconds);
            jumps |= player.HasJumped;
        }
        hasJumped |= jumps;
        if (posed.Length != pose.Rotations.Length)
            posed = new Quaternion[pose.Rotations.Length];
        else if (!jumps)
            pose.KeepUpWith(posed, FastestTurn * delta);
        pose.Rotations.CopyTo(posed, 0);
        Show(Avatar, pose);
    }

    void Move(RootStep step)
    {
        if (!hasLookedForMover)
            (mover, hasLookedForMover) = (SceneObject.Components.OfType<IRootMover>().FirstOrDefault(), true);
        if (mover is Component { IsDestroyed: false, Enabled: true })
        {
            mover.MoveRoot(this);
            return;
        }
        if (!ApplyRootMotion || step == default)
            return;
        Transform.Position += DeltaPosition;
        Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * DeltaRotation);
    }

    static void Show(Skeleton body, Pose pose)
    {
        body.Bones[0].LocalPosition = pose.Place;
        for (var i = 0; i < body.Bones.Length; i++)
            body.Bones[i].LocalRotation = pose.Rotations[i];
    }
}
