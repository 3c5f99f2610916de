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
        var isSingle = count.Length == 0;
        valueText.Say(name);
        valueText.Wraps = isSingle;
        valueText.RectOf().SetSize(Width - 8f, isSingle ? TwoLines : OneLine);
        countText.Text = count;
    }
}
