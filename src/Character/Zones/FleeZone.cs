namespace ZarnCharacter;

/// <summary>A place where fleeing characters are safe. They are removed from the world after a while.</summary>
public sealed class FleeZone : Component
{
    static readonly List<FleeZone> all = [];

    /// <summary>In seconds.</summary>
    public float RemoveDelay = 3f;

    /// <summary>Whether the characters are destroyed. Otherwise, they are only deactivated.</summary>
    public bool IsRemovingByDestroying = true;

    [Runtime]
    readonly List<(SceneObject Who, float Seconds)> registered = [];

    public static IReadOnlyList<FleeZone> All => all;

    protected override void OnEnabled() => all.Add(this);

    protected override void OnDisabled() => all.Remove(this);

    /// <summary>Called by a fleeing character when it enters the zone.</summary>
    public void Register(SceneObject who)
    {
        if (!registered.Exists(one => ReferenceEquals(one.Who, who)))
            registered.Add((who, 0f));
    }

    public void Unregister(SceneObject who) => registered.RemoveAll(one => ReferenceEquals(one.Who, who));

    protected override void OnFrame()
    {
        for (var i = registered.Count - 1; i >= 0; i--)
        {
            var (who, seconds) = registered[i];
            seconds += Time.Delta;
            if (who && seconds < RemoveDelay)
            {
                registered[i] = (who, seconds);
                continue;
            }
            registered.RemoveAt(i);
            if (!who)
                continue;
            if (IsRemovingByDestroying)
                Destroy(who);
            else
                who.SetActive(false);
        }
    }
}
