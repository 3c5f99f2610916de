namespace ZarnKit;

/// <summary>Shows the page of the selected tab, and starts with the first tab whenever it's activated.</summary>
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

    /// <summary>
    /// Selects the first tab again for the next activation. Doing that only during the activation could leave two tabs on at once.
    /// </summary>
    protected override void OnDisabled()
    {
        for (var i = 0; i < Tabs.Length; i++)
            Tabs[i].SetSilently(i == 0);
    }
}
