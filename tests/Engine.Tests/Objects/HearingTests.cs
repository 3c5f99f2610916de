namespace EngineTests;

public class HearingTests
{
    sealed class Listener : Component
    {
        [Runtime]
        public Signal? Heard { get; set; }
        public int Times { get; private set; }

        protected override void OnEnabled() => Listen();

        public void Listen() => Hear(Heard!, () => Times++);
    }

    [Fact]
    public void Destroyed_listeners_get_no_more_signals_in_the_same_frame()
    {
        using var test = new TestGame();
        var news = new Signal();
        var top = new SceneObject("Top");
        Listener[] listeners =
        [
            top.AddComponent<Listener>(l => l.Heard = news),
            new SceneObject("Below", top.Transform).AddComponent<Listener>(l => l.Heard = news),
            new SceneObject("Other").AddComponent<Listener>(l => l.Heard = news),
            new SceneObject("Last").AddComponent<Listener>(l => l.Heard = news),
        ];
        news.Invoke();
        EngineObject.Destroy(top);
        EngineObject.Destroy(listeners[2]);
        listeners[0].Listen(); // As when a response arrives after the object was destroyed.
        news.Invoke();
        test.Frames(1);
        news.Invoke();
        Assert.Equal([1, 1, 1, 3], listeners.Select(l => l.Times));
    }
}
