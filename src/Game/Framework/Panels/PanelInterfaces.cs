namespace ZarnStudios
{
    /// <summary>Marks pages shown inside another page.</summary>
    public interface IUISubPanel;

    /// <summary>An element that a pool can switch on and off.</summary>
    public interface IUIBasePool
    {
        bool activeInHierarchy { get; }
        void SetActive(bool value);
    }
}

namespace ZarnStudios.UIBase
{
    /// <summary>Marks full pages and overlays.</summary>
    public interface IUIBasePanel;

    /// <summary>Marks pop-ups.</summary>
    public interface IUIPopUpPanel;
}
