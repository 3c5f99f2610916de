namespace Nimbo.UI;

/// <summary>Reports which layer of the badge is selected.</summary>
public sealed class ComplexAvatarTabListener : TogglesListener<AvatarComplexPart>
{
    protected override AvatarComplexPart MeaningOf(SceneObject tab) => tab.GetComponent<ComplexAvatarTab>()!.GetTabType();
}
