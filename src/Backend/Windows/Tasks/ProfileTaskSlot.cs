using Nimbo;

/// <summary>One item of a task's reward.</summary>
public sealed class ProfileTaskSlot : Component
{
    internal const float Width = 112f;
    internal const float OneLine = 22f;
    const float TwoLines = 46f;

    [Authored]
    public Image stageImage = null!;

    [Authored]
    public TextLabel valueText = null!;

    [Authored]
    public TextLabel countText = null!;

    public void Init() { }

    /// <param name="count">Empty for a single item. Its name may then take up two lines.</param>
    public void Show(string name, string count)
    {
        const float room = Width - 8f;
        const float maxShrinking = 1.2f; // Slightly longer names get smaller letters instead.
        valueText.Say(name);
        valueText.Wraps = count.Length == 0 && valueText.PreferredSize.X > maxShrinking * room;
        valueText.RectOf().SetSize(room, count.Length == 0 ? TwoLines : OneLine);
        countText.Text = count;
    }
}
