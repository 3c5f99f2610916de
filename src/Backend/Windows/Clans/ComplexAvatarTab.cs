namespace Nimbo.UI;

/// <summary>Stores which layer of the badge a tab edits.</summary>
public sealed class ComplexAvatarTab : Component
{
    public AvatarComplexPart TabType;

    public AvatarComplexPart GetTabType() => TabType;
}
