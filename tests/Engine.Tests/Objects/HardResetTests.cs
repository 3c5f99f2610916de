using System.Collections;
using System.Runtime.CompilerServices;

namespace EngineTests;

public class HardResetTests
{
    sealed class Manager : Component
    {
        public byte[] Ballast = new byte[1000];

        protected override void OnCreated()
        {
            Game.Current.Scenes.KeepAcrossLoads(SceneObject);
            StartRoutine(Forever());
            CallRepeating(Beat, 0f, 0.1f);
            Tween.Value(0f, _ => Beat(), 1f, 1f).Loop(-1);
            Game.Current.NamedValues.Offer("ballast", this, () => Ballast.Length);
            Poll();
        }

        void Beat() => Ballast[0]++;

        IEnumerator Forever()
        {
            while (true)
                yield return null;
        }

        /// <summary>Waits without an owner, as if for a response that never arrives.</summary>
        async void Poll()
        {
            while (true)
            {
                await Delay.Milliseconds(50);
                Assert.False(IsDestroyed);
            }
        }
    }

    [Fact]
    public void Ten_hard_resets_leave_nothing_behind()
    {
        using var test = new TestGame();
        test.Game.Scenes.Register(new("Start", () => new SceneObject("Manager").AddComponent<Manager>()));
        test.Game.Scenes.Load("Start");
        var former = new List<WeakReference>();
        for (var i = 0; i < 10; i++)
            ResetOnce(test, former);

        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.DoesNotContain(former, f => f.IsAlive);
        Assert.Single(SceneObject.FindAll<Manager>(includeInactive: true));
        Assert.Equal(1, Tween.PlayingCount);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static void ResetOnce(TestGame test, List<WeakReference> former)
    {
        test.Seconds(0.2f);
        var manager = SceneObject.FindFirst<Manager>()!;
        former.Add(new(manager));
        Tween.StopAll();
        EngineObject.Destroy(manager.SceneObject);
        Delay.CancelAll();
        test.Frames(1);
        test.Game.Scenes.LoadAsync(0);
        test.Frames(2);
    }
}
