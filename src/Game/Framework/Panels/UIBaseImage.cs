namespace ZarnStudios;

/// <summary>An image that a pool can switch on and off.</summary>
public class UIBaseImage : Component, IUIBasePool
{
    /// <summary>What <see cref="SetActive"/> was told last, not the engine's own state.</summary>
    [Runtime]
    public bool activeInHierarchy { get; private set; }

    public void SetActive(bool value)
    {
        activeInHierarchy = value;
        SceneObject.SetActive(value);
    }
}
