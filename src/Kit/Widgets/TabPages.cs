namespace ZarnKit;

/// <summary>Shows the page whose tab is on; each time it is shown itself it begins with the first.</summary>
public sealed class TabPages : Component
{
    [Authored] public Toggle[] Tabs = [];
    [Authored] public SceneObject[] Pages = [];

    protected override void OnEnabled()
    {
        for (var i = 0; i < Tabs.Length; i++)
        {
            var page = Pages[i];
            Hear(Tabs[i].OnValueChanged, page.SetActive);
        }
        Tabs[0].SetSilently(true);
        for (var i = 0; i < Pages.Length; i++) Pages[i].SetActive(i == 0);
    }
}
