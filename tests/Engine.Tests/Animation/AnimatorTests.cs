using System.Numerics;

namespace EngineTests;

public class AnimatorTests
{
    static readonly SkeletonShape Shape = new(
        "Arm",
        [
            ("Root", -1, default),
            ("LeftUpperArm", 0, new(0f, 1f, 0f)),
            ("LeftLowerArm", 1, new(0f, 0.7f, 0f)),
            ("LeftHand", 2, new(0f, 0.4f, 0f)),
        ]
    );

    /// <summary>Holds one bone at an angle and walks ahead at 2 m/s.</summary>
    sealed class FixedPose(int bone, float degrees, float length = 1f) : Motion
    {
        public override float SecondsOf(Animator animator) => length;

        public override Vector3 SpeedOf(Animator animator) => new(0f, 0f, 2f);

        public override void Pose(Pose pose, float share, double seconds, Animator animator) =>
            pose.Turn(bone, Rotations.FromEuler(degrees, 0f, 0f));
    }

    sealed class RecordingMarker(List<string> notes, string name) : StateMarker
    {
        public override void OnEntered(Animator animator) => notes.Add(name + " entered");

        public override void OnUpdated(Animator animator, float share)
        {
            if (share >= 1f)
                notes.Add(name + " ended");
        }

        public override void OnLeft(Animator animator) => notes.Add(name + " left");
    }

    static (Animator Animator, Skeleton Body) Make(AnimatorController controller)
    {
        var figure = new SceneObject("Figure");
        var body = figure.AddComponent<Skeleton>(s => s.Shape = Shape);
        body.CreateBones(Shape);
        return (figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (controller, body)), body);
    }

    static float Pitch(Transform bone) => bone.LocalEulerAngles.X;

    [Fact]
    public void A_trigger_fires_one_transition_and_a_long_frame_skips_no_marker()
    {
        using var game = new TestGame();
        List<string> notes = [];
        AnimatorState stand = new("Stand", new FixedPose(1, 0f));
        AnimatorState strike = new("Strike", new FixedPose(1, 60f, 0.1f)) { Loops = false };
        stand.Transitions.Add(new("Strike", 0f, new AnimatorCondition("Hit", AnimatorConditionKind.Triggered)));
        strike.Transitions.Add(new("Stand", 0f) { From = 1f });
        strike.Markers.Add(new RecordingMarker(notes, "Strike"));
        var (animator, body) = Make(new(new AnimatorLayer("Body", stand, strike)));
        game.Frame();

        animator.SetTrigger("Hit");
        game.Frame();
        Assert.Equal("Strike", animator.StateOf());
        game.Frame();
        Assert.Equal(60f, Pitch(body.Bones[1]), 1f);
        game.Frames(1, 0.3f);

        Assert.Equal(["Strike entered", "Strike ended", "Strike left"], notes);
        Assert.Equal("Stand", animator.StateOf());
        Assert.False(animator.GetBool("Hit"));
    }

    [Fact]
    public void A_layer_moves_only_its_bones_and_a_new_body_keeps_the_parameters()
    {
        using var game = new TestGame();
        var legs = new AnimatorLayer("Legs", new AnimatorState("Walk", new FixedPose(1, 20f)));
        var arms = new AnimatorLayer("Arms", new AnimatorState("Aim", new FixedPose(2, 50f))) { Bones = ["LeftLowerArm"], Weight = "Aims" };
        var (animator, body) = Make(new(legs, arms));
        animator.SetFloat("Aims", 1f);
        game.Frame();
        Assert.Equal((20f, 50f), (MathF.Round(Pitch(body.Bones[1])), MathF.Round(Pitch(body.Bones[2]))));

        var other = new SceneObject("Other", animator.Transform).AddComponent<Skeleton>(s => s.Shape = Shape);
        other.CreateBones(Shape);
        animator.Avatar = other;
        animator.Refresh();
        Assert.Equal(50f, Pitch(other.Bones[2]), 1f);
    }

    [Fact]
    public void Root_motion_is_reported_or_applied_and_a_hand_reaches_its_goal()
    {
        using var game = new TestGame();
        var (animator, body) = Make(new(new AnimatorLayer("Body", new AnimatorState("Walk", new FixedPose(1, 0f)))));
        game.Frames(2, 0.1f);
        Assert.Equal(0.2f, animator.DeltaPosition.Z, 1e-4f);
        Assert.Equal(0f, animator.Transform.Position.Z);
        animator.ApplyRootMotion = true;
        game.Frames(1, 0.1f);
        Assert.Equal(0.2f, animator.Transform.Position.Z, 1e-4f);

        animator.ApplyRootMotion = false;
        var goal = animator.Transform.Position + new Vector3(0.1f, 0.8f, 0.3f);
        animator.SetGoalPosition(Limb.LeftHand, goal);
        game.Frame();
        Assert.True(Vector3.Distance(goal, body.Bones[3].Position) < 0.002f);
    }

    [Fact]
    public void A_new_fade_starts_at_the_current_pose_and_a_state_may_follow_itself()
    {
        using var game = new TestGame();
        List<string> notes = [];
        AnimatorState down = new("Down", new FixedPose(1, 0f));
        AnimatorState up = new("Up", new FixedPose(1, 80f));
        AnimatorState hit = new("Hit", new FixedPose(1, 40f));
        hit.Markers.Add(new RecordingMarker(notes, "Hit"));
        var layer = new AnimatorLayer("Body", down, up, hit)
        {
            Transitions = { new("Hit", 0.3f, new AnimatorCondition("GetHit", AnimatorConditionKind.Triggered)) },
        };
        var (animator, body) = Make(new(layer));
        game.Frames(3, 0.02f);
        var last = Pitch(body.Bones[1]);
        var maxSpeed = 0f;
        for (var i = 0; i < 60; i++)
        {
            if (i % 7 == 0)
                animator.Play(i % 2 == 0 ? "Up" : "Down", 0.4f);
            game.Frames(1, 0.02f);
            var now = Pitch(body.Bones[1]) is > 180f and var beyond ? beyond - 360f : Pitch(body.Bones[1]);
            maxSpeed = MathF.Max(maxSpeed, MathF.Abs(now - last));
            last = now;
        }
        Assert.InRange(maxSpeed, 3f, 10f);

        foreach (var _ in (int[])[1, 2])
        {
            animator.SetTrigger("GetHit");
            game.Frames(2, 0.02f);
            Assert.False(animator.GetBool("GetHit"));
        }
        Assert.Equal(["Hit entered", "Hit left", "Hit entered"], notes);
    }

    /// <summary>A quarter turn to the right, along a circle with a radius of 1 m.</summary>
    sealed class Bend : Motion
    {
        public override float SecondsOf(Animator animator) => 1f;

        public override void Pose(Pose pose, float share, double seconds, Animator animator) { }

        public override RootStep StepOf(Animator animator, float from, float to)
        {
            var (sin, cos) = MathF.SinCos((to - from) * MathF.PI / 2f);
            return new(new(1f - cos, 0f, sin), (to - from) * 90f);
        }
    }

    sealed class Mover : Component, IRootMover
    {
        public Quaternion Turned = Quaternion.Identity;

        public void MoveRoot(Animator animator) => Turned *= animator.DeltaRotation;
    }

    [Fact]
    public void Root_rotation_is_applied_or_left_to_the_root_mover()
    {
        using var game = new TestGame();
        var (animator, _) = Make(new(new AnimatorLayer("Body", new AnimatorState("Bend", new Bend()) { Loops = false })));
        animator.ApplyRootMotion = true;
        game.Frame();
        animator.Play("Bend");
        animator.Transform.SetPositionAndRotation(default, Quaternion.Identity);
        game.Frames(12, 0.1f);
        Assert.True(Vector3.Distance(new(1f, 0f, 1f), animator.Transform.Position) < 0.01f);
        Assert.Equal(90f, animator.Transform.EulerAngles.Y, 0.1f);

        var (moved, _) = Make(animator.Controller!);
        var mover = moved.SceneObject.AddComponent<Mover>();
        moved.ApplyRootMotion = true;
        game.Frame();
        moved.Play("Bend");
        moved.Transform.Position = default;
        mover.Turned = Quaternion.Identity;
        game.Frames(12, 0.1f);
        Assert.Equal(default, moved.Transform.Position);
        Assert.Equal(90f, mover.Turned.ToEulerAngles().Y, 0.1f);
    }
}
