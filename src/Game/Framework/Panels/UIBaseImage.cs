namespace ZarnStudios;

/// <summary>An image that a pool can switch on and off.</summary>
public class UIBaseImage : Component, IUIBasePool
{
    /// <summary>Value last passed to <see cref="SetActive"/>, which may differ from the object's state.</summary>
    [Runtime]
    public bool activeInHierarchy { get; private set; }

    public void SetActive(bool value)
    {
        activeInHierarchy = value;
        SceneObject.SetActive(value);
    }
}
