using System.Collections;

namespace EngineTests;

public class RoutineTests
{
    sealed class Owner : Component
    {
        public readonly List<string> Notes = [];
        public int Beats;

        public void Beat() => Beats++;

        public void Note(string text) => Notes.Add($"{text} {Time.Frame}");
    }

    [Fact]
    public void A_routine_continues_at_the_moment_it_waits_for()
    {
        using var test = new TestGame();
        var owner = new SceneObject("Owner").AddComponent<Owner>();
        var asked = false;
        var work = new TaskCompletionSource();
        owner.StartRoutine(Steps());
        Assert.Equal(["begun 0"], owner.Notes);
        test.Frames(4, 0.02f);
        Assert.Equal(["begun 0", "next frame 1", "step 2", "inner 2", "inner ends 3", "outer 3", "end of frame 3"], owner.Notes);

        owner.Notes.Clear();
        test.Frames(10, 0.02f);
        Assert.Equal(["seconds 9"], owner.Notes); // 0.1 s after frame 4.
        asked = true;
        test.Frames(1, 0.02f);
        work.SetResult();
        test.Frames(1, 0.02f);
        Assert.Equal(["seconds 9", "condition 15", "task 16"], owner.Notes);

        IEnumerator Steps()
        {
            owner.Note("begun");
            yield return null;
            owner.Note("next frame");
            yield return Wait.PhysicsStep;
            owner.Note("step");
            yield return owner.StartRoutine(Inner());
            owner.Note("outer");
            yield return Wait.EndOfFrame;
            owner.Note("end of frame");
            yield return null;
            yield return Wait.Seconds(0.1f);
            owner.Note("seconds");
            yield return Wait.Until(() => asked);
            owner.Note("condition");
            yield return work.Task;
            owner.Note("task");
        }

        IEnumerator Inner()
        {
            owner.Note("inner");
            yield return null;
            owner.Note("inner ends");
        }
    }

    [Fact]
    public void Routines_end_with_their_object_along_with_nested_ones()
    {
        using var test = new TestGame();
        var owner = new SceneObject("Owner").AddComponent<Owner>();
        var cleaned = 0;
        var stopped = owner.StartRoutine(Outer());
        owner.Enabled = false; // Disabling only the component doesn't stop its routines.
        test.Frames(2);
        Assert.False(stopped.IsDone);
        owner.StopRoutine(stopped);
        test.Frames(2);
        Assert.Equal(1, cleaned);

        var other = owner.StartRoutine(Outer());
        owner.SceneObject.SetActive(false);
        Assert.True(other.IsDone);
        Assert.Equal(2, cleaned);

        IEnumerator Outer()
        {
            yield return Inner();
        }
        IEnumerator Inner()
        {
            try
            {
                while (true)
                    yield return null;
            }
            finally
            {
                cleaned++;
            }
        }
    }

    [Fact]
    public void Delayed_calls_run_on_disabled_objects_but_not_on_destroyed_ones()
    {
        using var test = new TestGame();
        var owner = new SceneObject("Owner").AddComponent<Owner>();
        owner.CallLater(owner.Beat, 0f);
        Assert.Equal(0, owner.Beats);
        owner.CallRepeating(owner.Beat, 0.5f, 0.25f);
        owner.SceneObject.SetActive(false);
        test.Seconds(1.05f);
        Assert.Equal(4, owner.Beats); // Immediately, and after 0.5, 0.75, and 1 s.
        Time.Scale = 0f;
        test.Seconds(1f);
        Assert.Equal(4, owner.Beats);
        Time.Scale = 1f;
        owner.CallLater(() => owner.Notes.Add("not canceled"), 0f);
        owner.CancelCalls(owner.Beat);
        test.Seconds(1f);
        Assert.Equal(4, owner.Beats);
        Assert.Single(owner.Notes);
        owner.CallRepeating(owner.Beat, 0.5f, 0.25f);
        EngineObject.Destroy(owner.SceneObject);
        test.Seconds(1f);
        Assert.Equal(4, owner.Beats);
    }
}
