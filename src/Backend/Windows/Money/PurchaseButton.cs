namespace Nimbo.UI;

/// <summary>A button that shows a price.</summary>
public class PurchaseButton : Component
{
    [Authored]
    public Image CurrencyIcon = null!;

    [Authored]
    public TextLabel CurrencyValue = null!;

    [Runtime]
    public Action<string, int>? OnPress { get; private set; }

    [Runtime]
    public string Code { get; private set; } = "";

    [Runtime]
    public int Value { get; private set; }

    [Runtime]
    public Button Button { get; private set; } = null!;

    [Runtime]
    public CurrencyIcons CurrencyIcons { get; private set; } = null!;

    [Runtime]
    public bool IsInited { get; private set; }

    public void Init()
    {
        if (IsInited)
            return;
        Button = GetComponent<Button>()!;
        Button.OnClick.AddListener(OnClick);
        CurrencyIcons = NimboScriptable.Get<CurrencyIcons>();
        IsInited = true;
    }

    public virtual void Display(string code, int value, Action<string, int>? onPress)
    {
        Init();
        Code = code;
        Value = value;
        OnPress = onPress;
        // A reused row may have shown a price in real money before.
        CurrencyIcon.SceneObject.SetActive(code != "RM");
        if (code != "RM")
            CurrencyIcon.Sprite = CurrencyIcons.GetSprite(code);
        CurrencyValue.Text = PlayfabUtils.CurrencyValueToString(code, value);
    }

    public virtual void Display(NimboPrice price, Action<string, int>? onPress) => Display(price.CurrencyID, price.CurrencyValue, onPress);

    public void SetActivity(bool active)
    {
        Init();
        Button.Interactable = active;
    }

    protected override void OnCreated() => Init();

    protected override void OnDestroyed()
    {
        if (IsInited)
            Button.OnClick.RemoveAllListeners();
    }

    void OnClick() => OnPress?.Invoke(Code, Value);
}
