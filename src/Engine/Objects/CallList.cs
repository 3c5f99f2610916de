namespace ZarnEngine;

/// <summary>
/// One kind of call for all components that override it. What joins during a run is called from the next run on.
/// </summary>
sealed class CallList(Action<Component> call)
{
    readonly List<Component> members = [];
    readonly List<Component> joining = [];

    public void Add(Component component) => joining.Add(component);

    public void Run()
    {
        Join();
        var left = 0;
        // Members go only between runs, so a plain loop by index is safe, whatever the calls do.
        for (var i = 0; i < members.Count; i++)
        {
            var member = members[i];
            if (member.IsDestroyed) { left++; continue; }
            if ((member.State & ComponentState.Running) != ComponentState.Running) continue;
            try { call(member); }
            catch (Exception e) { Log.Exception(e, member); }
        }
        if (left > 0) members.RemoveAll(static m => m.IsDestroyed);
    }

    void Join()
    {
        if (joining.Count == 0) return;
        members.AddRange(joining);
        joining.Clear();
        members.Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Number.CompareTo(b.Number));
    }
}
