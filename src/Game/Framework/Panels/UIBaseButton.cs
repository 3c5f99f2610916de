namespace ZarnStudios;

/// <summary>A button that a pool can switch on and off.</summary>
public class UIBaseButton : Component, IUIBasePool
{
    [Runtime]
    protected Button button = null!;

    /// <summary>Value last passed to <see cref="SetActive"/>, which may differ from the object's state.</summary>
    [Runtime]
    public bool activeInHierarchy { get; private set; }

    public Signal onClick
    {
        get => button.OnClick;
        set => button.OnClick = value;
    }

    protected override void OnCreated() => button = GetComponent<Button>()!;

    public void SetActive(bool value)
    {
        activeInHierarchy = value;
        SceneObject.SetActive(value);
    }
}
