namespace ZarnKit;

/// <summary>Shows the page whose tab is on; each time it is shown itself it begins with the first.</summary>
public sealed class TabPages : Component
{
    [Authored]
    public Toggle[] Tabs = [];

    [Authored]
    public SceneObject[] Pages = [];

    protected override void OnEnabled()
    {
        for (var i = 0; i < Tabs.Length; i++)
        {
            var page = Pages[i];
            Hear(Tabs[i].OnValueChanged, page.SetActive);
        }
        for (var i = 0; i < Pages.Length; i++)
            Pages[i].SetActive(Tabs[i].IsOn);
    }

    /// <summary>Already now: while tabs come back, the last one that is on wins.</summary>
    protected override void OnDisabled()
    {
        for (var i = 0; i < Tabs.Length; i++)
            Tabs[i].SetSilently(i == 0);
    }
}
