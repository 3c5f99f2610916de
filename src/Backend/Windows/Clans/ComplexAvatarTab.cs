namespace Nimbo.UI;

/// <summary>Stands for one layer of the badge.</summary>
public sealed class ComplexAvatarTab : Component
{
    public AvatarComplexPart TabType;

    public AvatarComplexPart GetTabType() => TabType;
}
