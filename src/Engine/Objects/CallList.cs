namespace ZarnEngine;

/// <summary>Calls one method on all components that override it. Components added during a run are called from the next run on.</summary>
sealed class CallList(Action<Component> call)
{
    /// <summary>Sorts by the class's call order, then by creation.</summary>
    public static readonly Comparison<Component> Order = static (a, b) =>
        a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Number.CompareTo(b.Number);

    readonly List<Component> members = [];
    readonly List<Component> joining = [];

    public int Count => members.Count + joining.Count;

    public void Add(Component component) => joining.Add(component);

    public void Run()
    {
        Join();
        var destroyedCount = 0;
        // Members are removed only after the loop, so looping by index is safe, whatever the calls do.
        for (var i = 0; i < members.Count; i++)
        {
            var member = members[i];
            if (member.IsDestroyed)
            {
                destroyedCount++;
                continue;
            }
            if ((member.State & ComponentState.Running) != ComponentState.Running)
                continue;
            try
            {
                call(member);
            }
            catch (Exception e)
            {
                Log.Exception(e, member);
            }
        }
        if (destroyedCount > 0)
            members.RemoveAll(static m => m.IsDestroyed);
    }

    /// <summary>Merges from the back, which avoids sorting thousands of members again for a few new ones.</summary>
    void Join()
    {
        if (joining.Count == 0)
            return;
        joining.Sort(Order);
        var old = members.Count - 1;
        members.AddRange(joining);
        for (int to = members.Count - 1, fresh = joining.Count - 1; fresh >= 0; to--)
            members[to] = old >= 0 && Order(members[old], joining[fresh]) > 0 ? members[old--] : joining[fresh--];
        joining.Clear();
    }
}
