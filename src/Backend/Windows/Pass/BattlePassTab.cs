namespace Nimbo.UI;

/// <summary>A tab that opens a page of the pass.</summary>
public sealed class BattlePassTab : Component
{
    public BattlePassTitle TabType;

    [Authored]
    public Toggle toggle = null!;

    public event Action<BattlePassTab>? OnTabSelected;

    public bool IsActive => toggle.IsOn;

    public void Activate() => toggle.SetSilently(true);

    protected override void OnStart() => toggle.OnValueChanged.AddListener(OnSwitched);

    protected override void OnDestroyed()
    {
        if (toggle)
            toggle.OnValueChanged.RemoveListener(OnSwitched);
    }

    void OnSwitched(bool on)
    {
        if (on)
            OnTabSelected?.Invoke(this);
    }
}
