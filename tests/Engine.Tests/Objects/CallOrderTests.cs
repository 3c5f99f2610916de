namespace EngineTests;

public class CallOrderTests
{
    static readonly List<string> Calls = [];

    /// <summary>Records every call. During the call, <see cref="OnCall"/> may create, copy, disable, or destroy other objects.</summary>
    abstract class Recorder : Component
    {
        public Action<Recorder, string>? OnCall { get; set; }

        void Note(string call)
        {
            Calls.Add($"{Name} {call}");
            OnCall?.Invoke(this, call);
        }

        protected override void OnCreated() => Note("created");

        protected override void OnEnabled() => Note("enabled");

        protected override void OnStart() => Note("start");

        protected override void OnPhysicsStep() => Note("step");

        protected override void OnFrame() => Note("frame");

        protected override void OnLateFrame() => Note("late");

        protected override void OnDisabled() => Note("disabled");

        protected override void OnDestroyed() => Note("destroyed");
    }

    sealed class Ordinary : Recorder;

    [CallOrder(-5)]
    sealed class Early : Recorder;

    [Fact]
    public void Callbacks_keep_their_order_whatever_objects_do_to_each_other()
    {
        Calls.Clear();
        using var test = new TestGame();
        var template = test.Game.Scenes.MakeTemplate("T", t => t.AddComponent<Ordinary>());
        SceneObject? c = null;
        test.Game.Scenes.Register(new("Test", () =>
            {
                new SceneObject("A").AddComponent<Ordinary>().OnCall = (a, call) =>
                {
                    switch (call, Time.Frame)
                    {
                        case ("frame", 1):
                            SceneObject.Instantiate(template).Name = "copy";
                            c!.SetActive(false);
                            break;
                        case ("frame", 2):
                            EngineObject.Destroy(c);
                            Calls.Add($"c is {(c == null ? "absent" : "there")}");
                            break;
                        case ("late", 3):
                            EngineObject.DestroyNow(a.SceneObject);
                            break;
                    }
                };
                var b = new SceneObject("B");
                b.AddComponent<Early>();
                new SceneObject("below", b.Transform).SetActive(false);
                b.Transform.Find("below")!.SceneObject.AddComponent<Ordinary>();
                c = new SceneObject("C");
                c.AddComponent<Ordinary>();
            }));
        test.Game.Scenes.ActiveSceneChanged.AddListener(change => Calls.Add($"scene {change.New.Name}"));

        test.Game.Scenes.Load("Test");
        Expect("A created, A enabled, B created, B enabled, C created, C enabled, scene Test");

        test.Frames(1, 0.02f);
        Expect(
            "B start, A start, C start, B step, A step, C step",
            "B frame, A frame, T(Clone) created, T(Clone) enabled, C disabled",
            "B late, A late"
        );

        test.Frames(1, 0.02f);
        Expect(
            "copy start, B step, A step, copy step",
            "B frame, A frame, c is absent, copy frame",
            "B late, A late, copy late",
            "C destroyed"
        );

        SceneObject.Find("B")!.Transform.Find("below")!.SceneObject.SetActive(true);
        Expect("below created, below enabled");

        test.Frames(1, 0.01f);
        Expect(
            "below start",
            "B frame, A frame, below frame, copy frame",
            "B late, A late, A disabled, A destroyed, below late, copy late"
        );

        EngineObject.Destroy(SceneObject.Find("B")!);
        EngineObject.Destroy(SceneObject.Find("copy")!.GetComponent<Ordinary>());
        test.Frames(1, 0.02f);
        Expect("below disabled, below destroyed, B disabled, B destroyed, copy disabled, copy destroyed");
        Assert.True(SceneObject.Find("copy"));
    }

    [Fact]
    public void An_exception_ends_only_its_own_callback()
    {
        Calls.Clear();
        using var test = new TestGame();
        new SceneObject("bad").AddComponent<Ordinary>().OnCall = (_, call) => throw new InvalidOperationException($"in {call}");
        new SceneObject("good").AddComponent<Ordinary>();
        Calls.Clear();
        test.Frames(1, 0.001f);
        Expect("bad start, good start, bad frame, good frame, bad late, good late");
        Assert.Equal(3, test.Errors.Count);
        Assert.All(test.Errors, e => Assert.StartsWith("bad (Ordinary): System.InvalidOperationException: in ", e));
        SceneObject.Find("bad")!.GetComponent<Ordinary>()!.OnCall = null;
        test.Errors.Clear();
    }

    static void Expect(params string[] parts)
    {
        Assert.Equal(string.Join(", ", parts), string.Join(", ", Calls));
        Calls.Clear();
    }
}
