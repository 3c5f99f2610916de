namespace Nimbo.UI;

/// <summary>Tells which layer of the badge is chosen from now on.</summary>
public sealed class ComplexAvatarTabListener : Component
{
    [Authored] public SceneObject[] AllTabs = [];

    public event Action<AvatarComplexPart>? OnTabSelected;
    [Runtime] public AvatarComplexPart ActiveTab { get; private set; }

    protected override void OnCreated()
    {
        foreach (var tab in AllTabs) tab.GetComponent<Toggle>()!.OnValueChanged.AddListener(OnToggleSelected);
    }

    protected override void OnDestroyed()
    {
        foreach (var tab in AllTabs)
            if (tab) tab.GetComponent<Toggle>()!.OnValueChanged.RemoveListener(OnToggleSelected);
    }

    public void OnToggleSelected(bool on)
    {
        if (!on || Array.Find(AllTabs, static tab => tab.GetComponent<Toggle>()!.IsOn) is not { } chosen) return;
        ActiveTab = chosen.GetComponent<ComplexAvatarTab>()!.GetTabType();
        OnTabSelected?.Invoke(ActiveTab);
    }
}
