using Nimbo;

/// <summary>One thing that a task gives.</summary>
public sealed class ProfileTaskSlot : Component
{
    [Authored]
    public Image stageImage = null!;

    [Authored]
    public TextLabel valueText = null!,
        countText = null!;

    public void Init() { }
}
