namespace Nimbo.UI;

/// <summary>A number in a bubble on a button. Hidden at zero.</summary>
public abstract class BaseBadge : Component
{
    const float Size = 38f;

    /// <summary>Label with the number. Null if the badge is a plain dot.</summary>
    public TextLabel? Count;

    public SceneObject? Back;
    public BadgeUpdateType UpdateLogic;
    public int IntervalMiliseconds = 1000;

    [Runtime]
    public bool ActiveUpdate { get; private set; }

    [Runtime]
    int latestLoop;

    public void UpdateCount(int count)
    {
        if (!Back)
            return;
        Back!.SetActive(count > 0);
        if (!Count)
            return;
        Count!.Text = count.ToString();
        if (count > 0)
            Count.Transform.Parent!.GetComponent<Image>()!.Sized(MathF.Max(Count.PreferredSize.X + 18f, Size));
    }

    /// <summary>Starts the regular updates, if the badge is set up for them.</summary>
    public async void StartUpdateInterval()
    {
        if (UpdateLogic != BadgeUpdateType.UPDATE_WITH_INTERVAL)
            return;
        var thisLoop = ++latestLoop; // Ends an earlier loop that is still waiting.
        ActiveUpdate = true;
        while (true)
        {
            await Delay.Milliseconds(IntervalMiliseconds, this);
            if (IsDestroyed || !ActiveUpdate || thisLoop != latestLoop)
                return;
            OnUpdateInterval();
        }
    }

    public void StopUpdateInterval() => ActiveUpdate = false;

    protected virtual void OnUpdateInterval() { }

    /// <summary>Adds a badge that shows and hides an existing dot.</summary>
    public static T AddDot<T>(Component widget, SceneObject dot, Action<T>? setUp = null)
        where T : BaseBadge, new() =>
        widget.SceneObject.AddComponent<T>(b =>
        {
            b.Back = dot;
            setUp?.Invoke(b);
        });

    /// <summary>Adds a badge at the upper right corner of a widget.</summary>
    /// <param name="overhang">Distance that the badge sticks out beyond the corner. Negative values move it inside.</param>
    public static T Add<T>(Component widget, float overhang = -8f, Action<T>? setUp = null)
        where T : BaseBadge, new()
    {
        var bubble = Kit.Fill(widget, "Badge", Palette.Bad, Size).Sized(Size, Size).At(1f, 1f, overhang, overhang);
        bubble.CatchesPointer = false;
        var count = Kit.Text(bubble, "", 22f, "Count", isBold: true, alignment: TextAlignment.Middle).Filling();
        count.Wraps = false;
        return widget.SceneObject.AddComponent<T>(b =>
        {
            b.Count = count;
            b.Back = bubble.Hidden().SceneObject;
            setUp?.Invoke(b);
        });
    }
}
