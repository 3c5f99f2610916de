namespace Nimbo.UI;

/// <summary>Beside a toggle: which page of the pass it opens.</summary>
public sealed class BattlePassTab : Component
{
    public BattlePassTitle TabType;

    public event Action<BattlePassTab>? OnTabSelected;

    public Toggle toggle => field ??= GetComponent<Toggle>()!;
    public bool IsActive => toggle.IsOn;

    public void Activate() => toggle.SetSilently(true);

    protected override void OnStart() => toggle.OnValueChanged.AddListener(OnSwitched);

    protected override void OnDestroyed()
    {
        if (toggle) toggle.OnValueChanged.RemoveListener(OnSwitched);
    }

    void OnSwitched(bool on)
    {
        if (on) OnTabSelected?.Invoke(this);
    }
}
