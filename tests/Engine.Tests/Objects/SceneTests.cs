using System.Numerics;

namespace EngineTests;

public class SceneTests
{
    sealed class Part : Component
    {
        [Authored]
        public Mesh? Shape { get; set; }

        [Authored(Optional = true)]
        public Mesh? Spare { get; set; }
        public int Created;
        public int Messages;
        public object? Told;

        protected override void OnCreated() => Created++;

        void Hit() => Messages++;

        void Tell(string what) => Told = what;
    }

    [Fact]
    public void In_a_window_scenes_change_behind_a_fade()
    {
        using var test = new TestGame();
        var (scenes, fade) = (test.Game.Scenes, test.Game.Fade);
        test.Game.Window = new Unseen();
        var darkness = -1f;
        scenes.Register(new("Next", () => darkness = fade.Darkness));
        var load = scenes.LoadAsync("Next");
        test.Frames(5);
        Assert.True(!load.IsDone && fade.Darkness is > 0f and < 1f);
        test.Frames(60);
        Assert.Equal((true, 1f, 0f), (load.IsDone, darkness, fade.Darkness));
    }

    [Fact]
    public void Loading_replaces_the_scene_but_keeps_persistent_objects()
    {
        using var test = new TestGame();
        var scenes = test.Game.Scenes;
        var hooks = 0;
        scenes.FirstSceneDue += () => hooks++;
        SceneObject? kept = null;
        SceneObject? local = null;
        scenes.Register(new("First", () =>
            {
                scenes.KeepAcrossLoads(kept = new SceneObject("Kept"));
                kept.AddComponent<Part>();
                local = new SceneObject("Local");
            }));
        scenes.Register(new("Second", () => new SceneObject("Other")));
        scenes.Load("First");
        Assert.Equal((1, true), (kept!.GetComponent<Part>()!.Created, kept.ActiveInHierarchy));
        Assert.Equal("Kept: Part.Shape is not set.", Assert.Single(test.Entries, entry => entry.Level == LogLevel.Warning).Text);

        var load = scenes.LoadAsync(1);
        Assert.False(load.IsDone);
        test.Frames(2);
        Assert.True(load.IsDone && kept);
        Assert.True(local == null);
        Assert.Equal(("Second", 1, 1), (scenes.Active.Name, scenes.Active.Index, hooks));
        Assert.Null(SceneObject.Find("Local"));
        Assert.NotNull(SceneObject.Find("Other"));
    }

    [Fact]
    public void Messages_reach_matching_methods_even_on_disabled_components()
    {
        using var test = new TestGame();
        var one = new SceneObject("One");
        var parts = new[] { one.AddComponent<Part>(), one.AddComponent<Part>(p => p.Enabled = false) };
        one.SendMessage("Hit");
        one.SendMessage("Tell", "news");
        one.SendMessage("Tell", 5); // No method takes a number.
        one.SendMessage("Nonsense");
        Assert.All(parts, p => Assert.Equal((1, "news"), (p.Messages, p.Told)));
    }

    [Fact]
    public void Changing_the_parent_keeps_the_world_pose_or_the_local_pose()
    {
        using var test = new TestGame();
        var parent = new SceneObject("Parent").Transform;
        parent.SetPositionAndRotation(new(10, 0, 0), Rotations.FromEuler(0, 90, 0));
        parent.LocalScale = new(2, 2, 2);
        var child = new SceneObject("Child").Transform;
        child.SetPositionAndRotation(new(10, 0, 4), Rotations.FromEuler(0, 90, 0));

        child.SetParent(parent);
        Near(new(10, 0, 4), child.Position);
        Near(new(-2, 0, 0), child.LocalPosition); // Positive yaw turns right, so the parent's right points toward -z.
        Near(new(0.5f), child.LocalScale);
        Near(Vector3.Zero, child.LocalEulerAngles);
        parent.Position = Vector3.Zero;
        Near(new(0, 0, 4), child.Position);
        child.SetParent(null, keepWorldPose: false);
        Near(new(-2, 0, 0), child.Position);
        Assert.Throws<InvalidOperationException>(() =>
        {
            child.Parent = parent;
            parent.Parent = child;
        });

        static void Near(Vector3 expected, Vector3 found) =>
            Assert.True(Vector3.Distance(expected, found) < 1e-4f, $"{found} instead of {expected}");
    }
}
