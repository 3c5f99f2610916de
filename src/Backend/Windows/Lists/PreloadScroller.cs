using System.Numerics;

namespace Nimbo.Core;

/// <summary>
/// A virtualized list: while the player scrolls, the row that leaves the view moves to the other end and shows the next entry. Add the
/// component to the object that has the scroll view.
/// </summary>
public abstract class PreloadScroller<T> : RowPool, IDraggable
{
    [Runtime]
    ScrollView? scroll;

    [Runtime]
    public List<SceneObject> PoolItems { get; } = [];

    [Runtime]
    public List<T> List { get; private set; } = [];

    [Runtime]
    public SceneObject? UIPrefab { get; private set; }

    [Runtime]
    public bool IsInited { get; private set; }

    [Runtime]
    public bool IsDragging { get; private set; }

    [Runtime]
    public LayoutGroup? Layout { get; private set; }

    /// <summary>Index of the entry that the first row shows.</summary>
    [Runtime]
    public int PoolIndex { get; private set; }

    public bool NeedToExtend => PoolCount < List.Count;
    public ScrollView Scroll => scroll ??= GetComponent<ScrollView>()!;

    /// <summary>Scroll position, from 0 to 1, at which a row moves to the other end.</summary>
    public abstract float DeltaToPreload { get; }

    public ScrollView GetScroll() => Scroll;

    /// <summary>Shows the list from its start. Returns all rows, including the hidden ones without an entry.</summary>
    public List<SceneObject> Spawn(SceneObject template, IEnumerable<T> list)
    {
        List = [.. list];
        UIPrefab = template;
        PoolIndex = 0;
        Init();
        ResetSroll();
        for (var i = 0; i < Math.Min(List.Count, PoolCount); i++)
            ShowEntry(RowAt(i), List[i]);
        UpdatePadding();
        return PoolItems;
    }

    /// <summary>Shows a slightly changed list at the current scroll position.</summary>
    public void Refresh(IEnumerable<T> list)
    {
        List = [.. list];
        PoolIndex = Math.Clamp(PoolIndex, 0, Math.Max(List.Count - PoolCount, 0));
        var shown = Math.Min(List.Count - PoolIndex, PoolCount);
        for (var i = 0; i < shown; i++)
            ShowEntry(RowAt(i), List[PoolIndex + i]);
        for (var i = shown; i < PoolItems.Count; i++)
            PoolItems[i].SetActive(false);
        UpdatePadding();
    }

    /// <summary>Scrolls to an entry, with a few of the following ones in view.</summary>
    public async void ScrollTo(int index)
    {
        const int inSightBelow = 4;
        if (index < 0)
            return;
        PoolIndex = index - PoolCount / 2;
        Refresh(List);
        var (shown, first) = (List, PoolIndex);
        await Delay.NextFrame(this); // New rows are laid out by then.
        if (IsDestroyed || shown != List)
            return;
        if (PoolIndex != first) // Scrolling has moved rows since.
        {
            PoolIndex = first;
            Refresh(List);
        }
        Scroll.Show((RectTransform)PoolItems[Math.Min(index + inSightBelow, List.Count - 1) - PoolIndex].Transform);
    }

    /// <summary>Adds an entry at the end. A full list drops its oldest entry. Visible rows stay in place.</summary>
    public void PushNew(T item)
    {
        List.Add(item);
        if (List.Count <= PoolCount)
        {
            ShowEntry(RowAt(List.Count - 1), item);
            return;
        }
        List.RemoveAt(0);
        Scroll.Shift(StepOf(PoolItems[0]));
        ShowEntry(MoveToEnd(), item);
    }

    /// <summary>Replaces an entry, and updates its row if it has one.</summary>
    public void Replace(int index, T entry)
    {
        List[index] = entry;
        if (index >= PoolIndex && index < PoolIndex + PoolCount)
            ShowEntry(PoolItems[index - PoolIndex], entry);
    }

    public void HideAll()
    {
        foreach (var row in PoolItems)
            row.SetActive(false);
    }

    public void ResetSroll()
    {
        PoolIndex = 0;
        IsDragging = false;
        Scroll.NormalizedPosition = new(0f, 1f); // Also stops inertial scrolling.
        if (Scroll.Content)
            Scroll.Content.AnchoredPosition = Vector2.Zero;
    }

    public virtual void OnBeginDrag(Pointer pointer) => IsDragging = true;

    public virtual void OnEndDrag(Pointer pointer) => IsDragging = false;

    void IDraggable.OnDragBegun(Pointer pointer) => OnBeginDrag(pointer);

    void IDraggable.OnDragged(Pointer pointer) { }

    void IDraggable.OnDragEnded(Pointer pointer) => OnEndDrag(pointer);

    protected override void OnDestroyed()
    {
        if (scroll)
            scroll.OnValueChanged.RemoveAllListeners();
    }

    void Init()
    {
        if (!IsInited)
        {
            Scroll.OnValueChanged.AddListener(OnScrollMove);
            Layout = Scroll.Content!.GetComponent<LayoutGroup>();
            IsInited = true;
        }
        HideAll();
    }

    SceneObject RowAt(int index)
    {
        while (PoolItems.Count <= index)
            PoolItems.Add(SceneObject.Instantiate(UIPrefab!, Root));
        return PoolItems[index];
    }

    void OnScrollMove(Vector2 position)
    {
        if (!NeedToExtend || IsDragging)
            return;
        var delta = DeltaToPreload;
        switch (Direction)
        {
            case ScrollerSide.VERTICAL when position.Y <= delta:
                MoveNext();
                break;
            case ScrollerSide.VERTICAL when position.Y >= 1f - delta:
                MovePrev();
                break;
            case ScrollerSide.HORISONTAL when position.X >= delta:
                MoveNext();
                break;
            case ScrollerSide.HORISONTAL when position.X <= 1f - delta:
                MovePrev();
                break;
        }
    }

    /// <summary>Moves the first row to the end, where it shows the next entry.</summary>
    public void MoveNext()
    {
        if (PoolCount + PoolIndex >= List.Count)
            return;
        PoolIndex++;
        var row = MoveToEnd();
        Shift(row, 1f);
        ShowEntry(row, List[PoolCount + PoolIndex - 1]);
    }

    /// <summary>Moves the last row to the start, where it shows the previous entry.</summary>
    public void MovePrev()
    {
        if (PoolIndex <= 0 || !NeedToExtend)
            return;
        PoolIndex--;
        var row = PoolItems[^1];
        PoolItems.RemoveAt(PoolItems.Count - 1);
        PoolItems.Insert(0, row);
        row.Transform.SetAsFirstSibling();
        Shift(row, -1f);
        ShowEntry(row, List[PoolIndex]);
    }

    SceneObject MoveToEnd()
    {
        var row = PoolItems[0];
        PoolItems.RemoveAt(0);
        PoolItems.Add(row);
        row.Transform.SetAsLastSibling();
        return row;
    }

    /// <summary>Moves the content by the size of a row that has moved to the other end, so that the visible rows stay in place.</summary>
    void Shift(SceneObject row, float sign)
    {
        var step = StepOf(row) * sign;
        if (Direction == ScrollerSide.HORISONTAL)
            Scroll.Content!.AnchoredPosition += new Vector2(step, 0f);
        if (Direction == ScrollerSide.VERTICAL)
            Scroll.Content!.AnchoredPosition -= new Vector2(0f, step);
        UpdatePadding();
    }

    private protected float StepOf(SceneObject row)
    {
        var size = ((RectTransform)row.Transform).Size;
        return (Direction == ScrollerSide.HORISONTAL ? size.X : size.Y) + (Layout is LinearLayout line ? line.Spacing : 0f);
    }

    void UpdatePadding()
    {
        var step = PoolItems.Count > 0 ? StepOf(PoolItems[0]) : 0f;
        Scroll.HiddenRowHeights = (PoolIndex * step, Math.Max(List.Count - PoolCount - PoolIndex, 0) * step);
    }

    static void ShowEntry(SceneObject row, T entry)
    {
        row.SetActive(true);
        foreach (var component in row.Components)
            if (component is IScrollableItem<T> item)
            {
                item.Display(entry);
                break;
            }
    }
}
