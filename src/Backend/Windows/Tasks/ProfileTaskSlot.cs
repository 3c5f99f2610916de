using Nimbo;

/// <summary>One item of a task's reward.</summary>
public sealed class ProfileTaskSlot : Component
{
    [Authored]
    public Image stageImage = null!;

    [Authored]
    public TextLabel valueText = null!;

    [Authored]
    public TextLabel countText = null!;

    public void Init() { }
}
