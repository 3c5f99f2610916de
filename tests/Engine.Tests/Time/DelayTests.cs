namespace EngineTests;

public class DelayTests
{
    [Fact]
    public void Asynchronous_methods_go_on_by_real_time_on_the_main_thread_for_as_long_as_their_owner_lives()
    {
        using var test = new TestGame();
        var notes = new List<string>();
        var thread = Environment.CurrentManagedThreadId;
        var owner = new SceneObject("Owner");
        Time.Scale = 0f;
        Wait("free", 500, null);
        Wait("owned", 500, owner);
        Wait("longer", 1000, owner);
        Yield();
        Fail();

        test.Frames(2);
        Assert.Equal(["yielded 1"], notes);
        Assert.Contains("nobody awaits", Assert.Single(test.Errors));
        test.Errors.Clear();
        test.Frames(28);
        Assert.Equal(["yielded 1", "free 30", "owned 30"], notes);
        EngineObject.Destroy(owner);
        test.Seconds(1f);
        Assert.Equal(3, notes.Count);

        async void Wait(string name, int milliseconds, SceneObject? bound)
        {
            await Delay.Milliseconds(milliseconds, bound);
            Assert.Equal(thread, Environment.CurrentManagedThreadId);
            notes.Add($"{name} {Time.Frame}");
        }

        async void Yield()
        {
            await Task.Yield();
            notes.Add($"yielded {Time.Frame}");
        }

        async void Fail()
        {
            await Delay.NextFrame();
            throw new InvalidOperationException("nobody awaits this");
        }
    }

    [Theory]
    [InlineData(1, 60f, true)] // The computer was suspended.
    [InlineData(100, 0.1f, false)]
    public void A_long_frame_does_not_use_up_a_time_limit(int frames, float frameSeconds, bool isReached)
    {
        using var test = new TestGame();
        var isReady = false;
        bool? result = null;
        Wait();
        test.Frames(frames, frameSeconds);
        isReady = true;
        test.Frames(1);
        Assert.Equal(isReached, result);

        async void Wait() => result = await Delay.Until(() => isReady, 5f);
    }

    [Fact]
    public void A_yield_inside_a_frame_goes_on_in_the_next_one_and_background_work_is_ready_there()
    {
        using var test = new TestGame();
        var frames = new List<int>();
        test.Game.ServicesDue += Begin;
        test.Frames(3);
        Assert.Equal([2, 2], frames);

        async void Begin()
        {
            if (Time.Frame != 1)
                return;
            Work();
            await Task.Yield();
            frames.Add(Time.Frame);
        }

        async void Work()
        {
            Assert.Equal(42, await Background.Run(() => 42));
            frames.Add(Time.Frame);
        }
    }
}
