using System.Reflection;

namespace GameTests.Framework;

public sealed class EventTests
{
    readonly List<string> warnings = [];

    void Listen(LogEntry entry) => warnings.Add(entry.Text);

    [Fact]
    public void Every_event_of_the_hub_is_called_what_its_field_is()
    {
        var name = typeof(IEvent).GetField("name", BindingFlags.Instance | BindingFlags.NonPublic)!;
        Assert.All(typeof(Events).GetNestedTypes().SelectMany(group => group.GetFields()), field =>
            Assert.Equal(field.Name, name.GetValue(field.GetValue(null)))
        );
    }

    [Fact]
    public void Handlers_run_newest_first_and_a_double_subscription_is_told_and_runs_twice()
    {
        var calls = "";
        Action a = () => calls += "A";
        Action b = () => calls += "B";
        Action c = () => calls += "C";
        var raised = new Event("Raised");
        Log.Written += Listen;
        try
        {
            raised += a;
            raised += b;
            raised += c;
            raised.Call();
            Assert.Equal("CBA", calls);
            Assert.Empty(warnings);

            raised += a;
            raised.Call();
            Assert.Equal("CBAACBA", calls);
            raised -= a;
            raised -= a;
            raised -= a;
            Assert.Equal(["Event duplicate subscription detected: Raised", "Event empty subscription detected: Raised"], warnings);
        }
        finally
        {
            Log.Written -= Listen;
        }
    }

    [Fact]
    public void Handlers_may_come_and_go_during_a_raise()
    {
        var calls = "";
        var raised = new Event<int>("Raised");
        Action<int> oldest = _ => calls += "o";
        Action<int> late = _ => calls += "l";
        Action<int> victim = _ => calls += "v";
        Action<int> remover = null!;
        remover = _ =>
        {
            calls += "r";
            raised -= victim;
            raised -= remover;
            raised += late;
        };
        raised += victim;
        raised += oldest;
        raised += remover;
        raised.Call(1);
        Assert.Equal("ro", calls);
        raised.Call(1);
        Assert.Equal("rolo", calls);
    }

    [Fact]
    public void An_exception_reaches_the_raiser_and_the_next_raise_is_whole()
    {
        var calls = 0;
        var fails = true;
        var raised = new Event("Raised");
        raised += () => calls++;
        raised += () =>
        {
            if (fails)
                throw new InvalidOperationException();
        };
        Assert.Throws<InvalidOperationException>(raised.Call);
        fails = false;
        raised.Call();
        Assert.Equal(1, calls);
    }
}
