using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Animates a body with a state machine that is controlled by parameters. The limbs reach for their goals in <see cref="OnLateFrame"/>,
/// after cars and their wheels have moved. The rest of the pose is complete before that.
/// </summary>
[CallOrder(40)]
public sealed partial class Animator : Component
{
    /// <summary>Maximum speed of a joint, in radians per second, whatever the motions demand.</summary>
    const float MaxTurnSpeed = 29f;

    [Runtime]
    readonly Dictionary<string, float> parameters = [];

    [Runtime]
    LayerPlayer[] players = [];

    [Runtime]
    AnimatorController? playing;

    [Runtime]
    Pose? pose;

    /// <summary>Rotations of the last pose, before the limbs reached for their goals.</summary>
    [Runtime]
    Quaternion[] posed = [];

    /// <summary>True if the pose has changed instantly, without a fade, since the last <see cref="OnLateFrame"/>.</summary>
    [Runtime]
    bool hasJumped = true;

    [Runtime]
    double seconds;

    [Runtime]
    IRootMover? mover;

    [Runtime]
    bool hasLookedForMover;

    public AnimatorController? Controller { get; set; }

    /// <summary>Body to animate. A replacement continues in the same state, with the same parameters.</summary>
    public Skeleton? Avatar { get; set; }

    /// <summary>Whether the root motion moves the object. Otherwise, it's only available to other components.</summary>
    public bool ApplyRootMotion { get; set; }

    /// <summary>Root motion of this frame, in world space.</summary>
    [Runtime]
    public Vector3 DeltaPosition { get; private set; }

    /// <summary>Rotation of the root in this frame, around the body's up axis.</summary>
    [Runtime]
    public Quaternion DeltaRotation { get; private set; } = Quaternion.Identity;

    /// <summary>The current pose; null before the first frame.</summary>
    public Pose? Pose => pose;

    // ---- Parameters: 0 until they are set, unless the controller has another default ----

    public bool GetBool(string name) => GetFloat(name) != 0f;

    public int GetInteger(string name) => (int)GetFloat(name);

    public float GetFloat(string name) => parameters.GetValueOrDefault(name);

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1f : 0f);

    public void SetInteger(string name, int value) => SetFloat(name, value);

    public void SetFloat(string name, float value) => parameters[name] = value;

    /// <summary>Sets a parameter that stays true until a transition uses it.</summary>
    public void SetTrigger(string name) => SetBool(name, true);

    public void ResetTrigger(string name) => SetBool(name, false);

    // ---- States ----

    /// <summary>Name of a layer's current state; empty before the first frame.</summary>
    public string StateOf(int layer = 0) => layer < players.Length ? players[layer].State.Name : "";

    /// <summary>Switches to a state at once, regardless of transitions. Returns false if the layer has no such state.</summary>
    public bool Play(string state, float fadeSeconds = 0f, int layer = 0)
    {
        Prepare();
        return layer < players.Length && players[layer].Play(state, fadeSeconds);
    }

    /// <summary>Updates the pose without waiting for the next frame, for example after a change of body.</summary>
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
        // Start at a random time, so that characters who appear together don't breathe in unison.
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
            pose.LimitTurn(posed, MaxTurnSpeed * delta);
        pose.Rotations.CopyTo(posed, 0);
        Show(Avatar, pose);
    }

    void Move(RootStep step)
    {
        if (!hasLookedForMover)
        {
            mover = SceneObject.Components.OfType<IRootMover>().FirstOrDefault();
            hasLookedForMover = true;
        }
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
