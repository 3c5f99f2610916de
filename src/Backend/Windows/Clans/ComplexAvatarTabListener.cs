namespace Nimbo.UI;

/// <summary>Tells which layer of the badge is chosen from now on.</summary>
public sealed class ComplexAvatarTabListener : TogglesListener<AvatarComplexPart>
{
    protected override AvatarComplexPart MeaningOf(SceneObject tab) => tab.GetComponent<ComplexAvatarTab>()!.GetTabType();
}
